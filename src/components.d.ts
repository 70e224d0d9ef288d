/** Widgets that templates find by their tag, so that a wrong property is a type error. */
declare module 'vue' {
  // Vue merges this interface into the props of every component, so a template may set these two
  // on a widget that declares neither. Without them a strict template check would reject an id or
  // a click listener there.
  interface ComponentCustomProps {
    id?: string
    /**
     * A template's click listener is checked as this prop. With `any` for the event, a handler of
     * the browser's event and one of a widget's own value both pass.
     */
    onClick?: (event: any) => any
  }

  // The template checker looks a tag up here by name, and an entry in PascalCase also serves the
  // kebab-case tag: app-button is checked against `AppButton`. The interface exists for types
  // alone and registers nothing, so an entry does not make a widget available at run time.
  export interface GlobalComponents {
    /**
     * `typeof import` asks for the type of the file's default export and loads no module. The
     * paths count from the folder of this file.
     */
    AppActionsheet: typeof import('./components/app-actionsheet/app-actionsheet.vue')['default']
    AppAvatar: typeof import('./components/app-avatar/app-avatar.vue')['default']
    AppBanner: typeof import('./components/app-banner/app-banner.vue')['default']
    AppButton: typeof import('./components/app-button/app-button.vue')['default']
    AppCell: typeof import('./components/app-cell/app-cell.vue')['default']
    AppCheckbox: typeof import('./components/app-checkbox/app-checkbox.vue')['default']
    AppComment: typeof import('./components/app-comment/app-comment.vue')['default']
    AppContainer: typeof import('./components/app-container/app-container.vue')['default']
    AppDialog: typeof import('./components/app-dialog/app-dialog.vue')['default']
    AppDialogBottom: typeof import('./components/app-dialog-bottom/app-dialog-bottom.vue')['default']
    AppDialogPicker: typeof import('./components/app-dialog-picker/app-dialog-picker.vue')['default']
    AppIcons: typeof import('./components/app-icons/app-icons.vue')['default']
    AppProductName: typeof import('./components/app-product-name/app-product-name.vue')['default']
    AuthBox: typeof import('./components/auth-box/auth-box.vue')['default']
    CarIcon: typeof import('./components/car-icon/car-icon.vue')['default']
    CardTips: typeof import('./components/card-tips/card-tips.vue')['default']
    ChoiceSheet: typeof import('./components/choice-sheet/choice-sheet.vue')['default']
    ContentCard: typeof import('./components/content-card/content-card.vue')['default']
    ContentList: typeof import('./components/content-list/content-list.vue')['default']
    ContentPage: typeof import('./components/content-page/content-page.vue')['default']
    DealerCard: typeof import('./components/dealer-card/dealer-card.vue')['default']
    DealerList: typeof import('./components/dealer-list/dealer-list.vue')['default']
    EmptyBox: typeof import('./components/empty-box/empty-box.vue')['default']
    FooterBox: typeof import('./components/footer-box/footer-box.vue')['default']
    FormRow: typeof import('./components/form-row/form-row.vue')['default']
    /**
     * `followLife` loads this same component with a dynamic import, as the overlay for popups. The
     * entry here is erased with the other types and does not draw it into the first load.
     */
    GlobalPopup: typeof import('./components/global-popup/global-popup.vue')['default']
    LabelIcon: typeof import('./components/label-icon/label-icon.vue')['default']
    LogoBox: typeof import('./components/logo-box/logo-box.vue')['default']
    NavBar: typeof import('./components/nav-bar/nav-bar.vue')['default']
    NearestDealer: typeof import('./components/nearest-dealer/nearest-dealer.vue')['default']
    NoviceGuidance: typeof import('./components/novice-guidance/novice-guidance.vue')['default']
    OverLoad: typeof import('./components/over-load/over-load.vue')['default']
    PagedList: typeof import('./components/paged-list/paged-list.vue')['default']
    PayForm: typeof import('./components/pay-form/pay-form.vue')['default']
    PictureField: typeof import('./components/picture-field/picture-field.vue')['default']
    PlayMark: typeof import('./components/play-mark/play-mark.vue')['default']
    ProductCard: typeof import('./components/product-card/product-card.vue')['default']
    ProductGrid: typeof import('./components/product-grid/product-grid.vue')['default']
    ProductStrip: typeof import('./components/product-strip/product-strip.vue')['default']
    PublisherRow: typeof import('./components/publisher-row/publisher-row.vue')['default']
    SafeHtml: typeof import('./components/safe-html/safe-html.vue')['default']
    SearchBar: typeof import('./components/search-bar/search-bar.vue')['default']
    SelectCity: typeof import('./components/select-city/select-city.vue')['default']
    SeriesSelector: typeof import('./components/series-selector/series-selector.vue')['default']
    ShopPrice: typeof import('./components/shop-price/shop-price.vue')['default']
    SlideDashes: typeof import('./components/slide-dashes/slide-dashes.vue')['default']
    TabNavBar: typeof import('./components/tab-nav-bar/tab-nav-bar.vue')['default']
    TabStrip: typeof import('./components/tab-strip/tab-strip.vue')['default']
    TipsLocation: typeof import('./components/tips-location/tips-location.vue')['default']
    VideoList: typeof import('./components/video-list/video-list.vue')['default']
    WebPage: typeof import('./components/web-page/web-page.vue')['default']
  }
}

/**
 * Makes the file a module, so that the block above adds to Vue's types. Without any import or
 * export at the top level it would declare the module `vue` afresh, and exports such as `ref`
 * would vanish for the type checker.
 */
export {}

/*
 * Narrows a market record to the fields that an order carries, four of them under other names,
 * such as `specialPrice` as `orderAmount`, and adds a fixed `salesOrderType`.
 */
import type { SpecialVehicleRecord } from '@/services/api/vehicle-market'

/** What the order of a special vehicle has to know about it. */
export function orderInfo(vehicle: SpecialVehicleRecord) {
  const { configSer, configModel, configColor, configTrim, materialId, vin, msrpPrice, configBrand, thumbnailFileName, modelName, colorName, trimName, isWhetherStoreStock, directStore, dealerCode, dealerShortName, cityId } = vehicle
  return {
    configSer,
    configModel,
    configColor,
    configTrim,
    materialId,
    vehicleType: vehicle.type,
    salesOrderType: 99451002,
    bigDepositAmount: vehicle.deposit,
    orderAmount: vehicle.specialPrice,
    vin,
    msrpPrice,
    configBrand,
    newConfigId: vehicle.modelId,
    thumbnailFileName,
    modelName,
    colorName,
    trimName,
    isWhetherStoreStock,
    directStore,
    dealerCode,
    dealerShortName,
    cityId,
  }
}

/**
 * Derived from the returned object, so a field added or dropped above changes the type for the
 * form and the order too.
 */
export type SpecialOrderInfo = ReturnType<typeof orderInfo>

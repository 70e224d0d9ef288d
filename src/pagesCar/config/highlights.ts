/** What is special about a model, one thing a line; a dash stands where somebody had nothing to say. */
export const highlightsOf = (remark = '') => remark.split(/\r?\n/).map(line => line.trim()).filter(line => line && line !== '-')

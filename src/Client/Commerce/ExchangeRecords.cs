// Servers still tell of the old exchange; the auction house has taken its place.

public class DTC1B01_tagPlayerBourseItemResult : DtcBasic;
public class DTC1B02_tagBourseItemOnSaleResult : DtcBasic;

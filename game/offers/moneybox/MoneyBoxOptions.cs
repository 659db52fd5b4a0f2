namespace Vantor.Game;

public class MoneyBoxOptions : LimitedOfferOptions
{
    [Description("the key of the message for a box that holds too little; {0} is the minimum")] public string notEnoughLocale = "";
    [Id(typeof(ItemDatabase)), Description("what the box collects")] public int itemId = -1;
    [Description("every gain of that item fills the box too")] public bool refillByItemUpdate = true;
    [Description("a full box ends after so many seconds")] public int restartTime = 3600;
    [Description("the last that suits the player is taken, or else the first")] public List<MoneyBoxVariety> varieties = [];
    [Description("the orders that fill the box")] public List<MoneyBoxTask> tasks = [];
    [Description("a video takes some of its content out")] public bool useWithdrawal;
    [Description("always takes maxWithdrawal")] public bool isFixedWithdrawal;
    public int minWithdrawal, maxWithdrawal;
    [Description("the row of the ad table")] public string withdrawalTag = "moneybox";

    public override Type OfferType => typeof(MoneyBox);

    public override IEnumerable<string> Bundles => varieties.ConvertAll(static variety => variety.Name);
}

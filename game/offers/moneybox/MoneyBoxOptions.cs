/*
 * Holds the designers' settings for a money box offer and exposes them read-only. OfferType ties
 * these options to the MoneyBox class, which the view, the button and the windows of this offer
 * work on. Amounts and prices are not kept here but in the varieties, while the tasks describe the
 * orders that fill the box.
 */
namespace Vantor.Game;

public class MoneyBoxOptions : LimitedOfferOptions
{
    [Stored, Description("the key of the message for a box that holds too little; {0} is the minimum")] string notEnoughLocale = "";
    [Stored, Id(typeof(ItemDatabase)), Description("what the box collects")] int itemId = -1;
    [Stored, Description("every gain of that item fills the box too")] bool refillByItemUpdate = true;
    [Stored, Description("a full box ends after so many seconds")] int restartTime = 3600;
    [Stored, Description("the last that suits the player is taken, or else the first")] List<MoneyBoxVariety> varieties = [];
    [Stored, Description("the orders that fill the box")] List<MoneyBoxTask> tasks = [];
    [Stored, Description("a video takes some of its content out")] bool useWithdrawal;
    [Stored, Description("always takes maxWithdrawal")] bool isFixedWithdrawal;
    [Stored] int minWithdrawal, maxWithdrawal;
    [Stored, Description("the row of the ad table")] string withdrawalTag = "moneybox";

    public string NotEnoughLocale => notEnoughLocale;
    public int ItemId => itemId;
    public bool RefillByItemUpdate => refillByItemUpdate;
    public int RestartTime => restartTime;
    public List<MoneyBoxVariety> Varieties => varieties;
    public List<MoneyBoxTask> Tasks => tasks;
    public bool UseWithdrawal => useWithdrawal;
    public bool IsFixedWithdrawal => isFixedWithdrawal;
    public int MinWithdrawal => minWithdrawal;
    public int MaxWithdrawal => maxWithdrawal;
    public string WithdrawalTag => withdrawalTag;
    public override Type OfferType => typeof(MoneyBox);

    /// <summary>
    /// Name returns the bundle ID, so this yields one entry for each variety, in their order and
    /// with any repeats. The list is built anew at each read.
    /// </summary>
    public override IEnumerable<string> Bundles => varieties.ConvertAll(static variety => variety.Name);
}

namespace Vantor.Game;

/// <summary>Sends certain items into piles even when they would fit.</summary>
public class StorageIntercept
{
    [Stored, ItemTagMask, Description("items with one of these tags")]
    int tags;

    [Stored, Description("when they are added in this way")]
    ProcessMethod transaction;

    public int Tags => tags;
    public ProcessMethod Transaction => transaction;
}

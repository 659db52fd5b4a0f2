namespace Vantor.Game;

/// <summary>What a money box gives besides its content once it holds enough.</summary>
public class MoneyBoxReward
{
    [Stored, Description("the amount in the box from which this reward is earned")] double stageCount;
    [Stored] List<Item> items = [];

    public double StageCount => stageCount;
    public List<Item> Items => items;
}

namespace Vantor.Game;

/// <summary>What a money box gives besides its content once it holds enough.</summary>
public class MoneyBoxReward
{
    [Stored] double stageCount;
    [Stored] List<Item> items = [];

    public double StageCount => stageCount;
    public List<Item> Items => items;
}

namespace Vantor.Game;

public static class ExRoom
{
    public static bool IsFinished(this IRoom room) => room.GetFinishedCount() >= room.Data.stages.Count;

    public static bool CanPayNextStep(this IRoom room) => room.GetNextSteps().Exists(static step => PlayerItems.Current.CanRemoveItems(step.price));

    /// <summary>Returns the summed prices of the steps that the room offers next.</summary>
    public static List<Item> GetNextPrice(this IRoom room)
    {
        var price = new List<Item>();
        foreach (var stage in room.GetNextSteps())
            Item.AddItemsToListWithoutDuplicates(stage.price, price);
        return price;
    }
}

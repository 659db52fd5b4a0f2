namespace Vantor.Game;

/// <summary>Guides the player to start a job in the targets.</summary>
public class TutorialPrefabJobStart : TutorialPrefabJobAction
{
    [Description("the player gets the ingredients that are missing")]
    public bool AddLacking;

    Func<bool> checkEvent;

    protected override bool CheckComplete(ComponentJobQueueData queue) =>
        (DoNotCloseWindow || !GUIManager.Instance.AnyWindowsOpened(true)) && (queue.GotJob() || (queue.Entity is EntityFarm && queue.GotDrop()));

    protected override void Subscribe(Func<bool> callback)
    {
        if (AddLacking)
            GiveIngredients();
        checkEvent = callback;
        ComponentJobQueueData.OnGlobalProduceBegin += JobBegun;
    }

    protected override void Unsubscribe() => ComponentJobQueueData.OnGlobalProduceBegin -= JobBegun;

    void GiveIngredients()
    {
        var needed = new List<Item>();
        foreach (var queue in this.TargetQueues())
            if (queue.GetRecipe(Item) is { } recipe)
                PlayerItems.AddItemsToListWithoutDuplicates(recipe.Components, needed);
        if (PlayerItems.Current.NotEnought(needed) is { Count: > 0 } lacking)
            PlayerItems.Current.AddItems(lacking, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    void JobBegun(ComponentJobQueueData queue, EntityJob job, bool inQueue) => checkEvent();
}

/*
 * Gives the base lesson its test for started jobs and, with AddLacking, hands out ingredients when
 * the drag step starts. JobBegun asks the base to check at once; if windows are still open then,
 * the end of the drag makes the base close them and filter the targets again.
 */
namespace Vantor.Game;

/// <summary>Guides the player to start a job in the targets.</summary>
public class TutorialPrefabJobStart : TutorialPrefabJobAction
{
    [Description("the player gets the ingredients that are missing")]
    public bool AddLacking;

    Func<bool> checkEvent;

    /// <summary>
    /// Unless the window may stay open, a job counts only after the windows have closed. A farm
    /// that already has its drop counts too.
    /// </summary>
    protected override bool CheckComplete(ComponentJobQueueData queue) =>
        (DoNotCloseWindow || !GUIManager.Instance.AnyWindowsOpened(true)) && (queue.GotJob() || (queue.Entity is EntityFarm && queue.GotDrop()));

    // Before he opened the window the player was free to use the ingredients for something else.
    protected override void BeginDragging()
    {
        if (AddLacking)
            GiveIngredients();
        base.BeginDragging();
    }

    protected override void Subscribe(Func<bool> callback)
    {
        checkEvent = callback;
        ComponentJobQueueData.OnGlobalProduceBegin += JobBegun;
    }

    protected override void Unsubscribe() => ComponentJobQueueData.OnGlobalProduceBegin -= JobBegun;

    void GiveIngredients()
    {
        // The needs of all targets left go into one list, so the stock is compared with their
        // total. A retry runs this again and adds only what is lacking then.
        var needed = new List<Item>();
        foreach (var queue in this.TargetQueues())
            if (queue.GetRecipe(Item) is { } recipe)
                PlayerItems.AddItemsToListWithoutDuplicates(recipe.Components, needed);
        if (PlayerItems.Current.NotEnought(needed) is { Count: > 0 } lacking)
            PlayerItems.Current.AddItems(lacking, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    void JobBegun(ComponentJobQueueData queue, EntityJob job, bool inQueue) => checkEvent();
}

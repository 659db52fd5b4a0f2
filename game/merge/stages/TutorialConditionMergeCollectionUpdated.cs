/*
 * Picks one collection of the player's merge context by its exact class and waits for a change in
 * it. Begin first tests whether a matching piece exists; unless that already satisfies the mode,
 * it subscribes to either the added or the removed event, and OnChanged completes the stage.
 */
namespace Vantor.Game;

/// <summary>Waits until the board, the funnel or the inventory gains or loses a piece.</summary>
public class TutorialConditionMergeCollectionUpdated : TutorialCondition
{
    public enum UpdateMode
    {
        Add = 0,
        Remove = 1,
        AddOrExist = 2,
        RemoveOrNotExist = 3,
    }

    [Description("Board, Funnel or Inventory")] public TypeSerialized collectionType = new(typeof(Board));
    [Description("false counts only locked pieces as existing")] public bool itemIsEnabled = true;
    [Description("left out, any piece counts")] public ElementData targetElement;
    [Description("left out, the player's first board")] public EntityData boardData;
    public UpdateMode updateMode;

    IMergeCollection collection;

    protected override void Begin()
    {
        var context = MergeContext.Find(boardData);
        IMergeCollection[] all = context == null ? [] : [context.Funnel, context.Board, context.Inventory];
        collection = Array.Find(all, one => one.GetType() == collectionType.Type);
        if (collection == null)
        {
            GiveUp("the player has no such merge collection");
            return;
        }
        // Without a targetElement any piece counts as existing, whatever itemIsEnabled says.
        var exists = collection.Find(element => targetElement == null || (element.Data == targetElement && element.IsEnable == itemIsEnabled)) != null;
        // With a match present, AddOrExist completes here while Add waits for another piece; with
        // none, RemoveOrNotExist completes and Remove waits.
        if (updateMode == (exists ? UpdateMode.AddOrExist : UpdateMode.RemoveOrNotExist))
            Complete();
        else if (updateMode is UpdateMode.Add or UpdateMode.AddOrExist)
            collection.OnElementAdded += OnChanged;
        else
            collection.OnElementRemoved += OnChanged;
    }

    protected override void End()
    {
        // Removing a handler that was not added does nothing, so both events can be detached
        // whichever one was used.
        collection?.OnElementAdded -= OnChanged;
        collection?.OnElementRemoved -= OnChanged;
    }

    void OnChanged(IElement element)
    {
        if (targetElement == null || element.Data == targetElement)
            Complete();
    }
}

/*
 * Begin looks for an object that the items fly from, then changes the inventory by the mode. Add
 * hands over the whole list and Remove first limits it to what the player has, while Set and Max
 * compare each item with the amount owned. The stage completes in the same call and does not wait
 * for the flight.
 */
namespace Vantor.Game;

/// <summary>Changes what the player owns, whatever room the storages have. The items fly from the first target.</summary>
public class TutorialActionGiveItem : TutorialAction
{
    public enum ItemMode
    {
        Add = 0,
        Set = 1,

        /// <summary>Takes the amount, or all that the player has if that is less.</summary>
        Remove = 2,

        /// <summary>Tops up to the amount and never takes anything.</summary>
        Max = 3,
    }

    [Description("Add gives the amount, Set makes it the total, Remove takes it, Max tops up to it")] public ItemMode mode;
    public Item[] Items = [new()];
    public DisplayType Display;

    [Description("whether the items fly from the target's bubble")]
    public bool FromBubble;

    protected override void Begin()
    {
        var (inventory, source) = (PlayerItems.Current, FindSource());
        if (mode == ItemMode.Add)
            inventory.AddItems(Items, source, ProcessMethod.NoCheck, Display);
        else if (mode == ItemMode.Remove)
            Remove(inventory, source);
        else
            foreach (var item in Items)
            {
                // With 10 wanted and 4 owned this is 6, and both Set and Max add 6. With 15 owned
                // it is -5, so Set removes 5 and Max leaves the items alone.
                var missing = item.Count - inventory.ItemCount(item.id);
                if (missing > 0)
                    inventory.AddItem(item.id, missing, source, ProcessMethod.NoCheck, Display);
                else if (missing < 0 && mode == ItemMode.Set)
                    inventory.RemoveItem(item.id, -missing, source, Display);
            }
        Complete();
    }

    void Remove(PlayerItems inventory, SceneObject source)
    {
        // If 10 are to be taken and the player has 4, this asks for 4. The limited amounts go into
        // new items, so Items keeps its full amounts for another run.
        var taken = Array.ConvertAll(Items, item => new Item(item.id, Math.Min(item.Count, inventory.ItemCount(item.id))));
        if (Display == DisplayType.Hidden)
            PlayerItems.EffectDelayBegin();
        // The delay has to end even if the removal throws, or it would stay in force for later
        // changes.
        try
        {
            inventory.RemoveItems(taken, source);
        }
        finally
        {
            if (Display == DisplayType.Hidden)
                PlayerItems.EffectDelayEnd();
        }
    }

    SceneObject FindSource()
    {
        foreach (var entity in GetTargets<EntityBase>())
        {
            // A target without a view has no place to fly from, so the next one is tried.
            if (entity.ViewObject == null)
                continue;
            if (!FromBubble)
                return entity.ViewGameObject;
            var node = entity.BubbleNode;
            // The bubble group of TutorialActionShowBubble is preferred; if it is absent, the node
            // that carries bubbles serves instead.
            return node.GroupFind(TutorialActionShowBubble.GroupKey) is { } group && group != null ? group.SceneObject : node.SceneObject;
        }
        // Reached when no entity target has a view.
        return GetUITargets().First();
    }
}

/*
 * Copies both target lists into a numbered slot, adds to it, empties it or loads it back. Slots
 * live in an array of the root or in one shared by all roots, and are created on first use.
 */
namespace Vantor.SDK;

/// <summary>Keeps the targets in a numbered slot, or takes them from there.</summary>
public class TutorialActionTargetsStore : TutorialAction
{
    public enum StoreAction
    {
        Replace = 0,
        Add = 1,
        Clear = 2,

        /// <summary>Replaces the targets with what the slot holds.</summary>
        Load = 3,
    }

    /// <summary>
    /// Slot indexes the array directly, so it must lie from 0 to StoreSize - 1.
    /// </summary>
    public const int StoreSize = 5;

    static readonly UntilStop<StoredData[]> Store = new();
    static readonly StoredData[] GlobalStore = new StoredData[StoreSize];

    [Description("0 to 4")]
    public int Slot;

    [Description("Replace and Add store the targets in the slot, Clear empties it, Load takes the targets from it")] public StoreAction Action;

    [Description("whether it uses the slots that all tutorials share instead of the root's own")]
    public bool UseGlobalStorage;

    protected override void Begin()
    {
        var store = UseGlobalStorage ? GlobalStore : Store[Root] ??= new StoredData[StoreSize];
        // Replace drops the old contents here and then runs the same code as Add.
        if (Action is StoreAction.Clear or StoreAction.Replace)
            store[Slot] = null;
        // Loading a slot that was never filled gets empty lists, and so clears the targets.
        var slot = store[Slot] ??= new StoredData();
        if (Action is StoreAction.Replace or StoreAction.Add)
        {
            // The items are copied, so clearing Targets later does not empty the slot.
            slot.Entities.AddRange(Targets);
            slot.UI.AddRange(UITargets);
        }
        else if (Action == StoreAction.Load)
        {
            Targets.Clear();
            UITargets.Clear();
            Targets.AddRange(slot.Entities);
            UITargets.AddRange(slot.UI);
            TargetsChanged();
        }
        Complete();
    }

    protected override string Autoname() => $": {Action}, Slot {Slot}";

    sealed class StoredData
    {
        public readonly List<EntityBase> Entities = [];
        public readonly List<SceneObject> UI = [];
    }
}

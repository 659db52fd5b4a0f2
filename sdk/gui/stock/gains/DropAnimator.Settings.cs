namespace Vantor.SDK;

public partial class DropAnimator
{
    public enum PoolingMode
    {
        /// <summary>Plays the template object itself.</summary>
        DoNotInstantiate = 0,
        Pooled = 1,
        NotPooled = 2,
    }

    public enum SpawnPosition
    {
        Cursor = 0,
        /// <summary>The object that caused the change.</summary>
        Target = 1,
        Indicator = 2,
        None = 3,
    }

    [Flags]
    public enum ModifyMode
    {
        Add = 1,
        Remove = 2,
        Both = Add | Remove,
    }

    public class IndicatorLink
    {
        [Id(typeof(ItemDatabase))] public int ItemID;
        public ResourceIndicator Indicator;
    }

    /// <summary>A rule: which changes an effect shows, and from where to where.</summary>
    public class Settings
    {
        public string Name = "Default";
        [Description("the effect, with an IDropAnimation")] public SceneObject Prefab;
        [Description("DoNotInstantiate plays the template object itself; the others play a pooled or a new copy")]
        public PoolingMode Pooling = PoolingMode.Pooled;
        [Description("pooled copies that are made at the start, so that the first reward of several items holds up no frame")] public int Preload;
        public SpawnPosition From = SpawnPosition.Target, To = SpawnPosition.Indicator;
        [Description("whether it shows gains, losses or both")] public ModifyMode Mode = ModifyMode.Both;
        [Description("bit n stands for display type n; a negative value means all types")] public int Types = -1;
        [Description("the only items that it shows; empty means all")] public ItemData.Reference[] Items = [];
        [Description("the amounts that it shows; without a bound of 1 or more it shows all")] public IntPair CountRange = new(-1, -1);

        [Description("gives the effect's particles the sorting below")] public bool ChangeOrderRendererOnEnable;
        [Description("sorts effects that start in the interface with the canvas of their start")] public bool UseParentCanvasOrder;
        [Description("added to that canvas's order")] public int AdditionalSortingOrder;
        [Description("the sorting layer of effects that start in the world")] public string LayerName = "Default";
        [Description("the sorting order in the world")] public int Order = 1;
        [Description("the sorting layer of effects that start in the interface")] public string LayerNameGUI = "GUI";
        [Description("the sorting order in the interface")] public int OrderGUI = 1;

        public bool GotItemCondition => Items.Length > 0;
        public bool GotCountCondition => CountRange.Left >= 1 || CountRange.Right > 0;

        public bool IsCountValid(double count) => (Mode & (count >= 0 ? ModifyMode.Add : ModifyMode.Remove)) != 0
            && (!GotCountCondition || (CountRange.Left <= Math.Abs(count) && Math.Abs(count) <= CountRange.Right));

        public bool IsTypeValid(DisplayType type) => Types < 0 || (Types & (1 << (int)type)) != 0;

        public bool IsItemValid(int id)
        {
            foreach (var item in Items)
                if (item.ID == id)
                    return true;
            return !GotItemCondition;
        }

        /// <summary>A start of null is the pointer, and an end of null means that the effect has no destination.</summary>
        public (Transform From, Transform To) GetTargets(SceneObject source, ResourceIndicator indicator) =>
            (GetTarget(From, source, indicator), GetTarget(To, source, indicator));

        static Transform GetTarget(SpawnPosition position, SceneObject source, ResourceIndicator indicator) => position switch
        {
            SpawnPosition.Target when source != null => source.Transform,
            SpawnPosition.Indicator when indicator != null => indicator.target,
            _ => null,
        };
    }
}

using System.Runtime.CompilerServices;

namespace Vantor.SDK;

/// <summary>The table of special materials, and the sets of variants that make pictures flash or turn grey.</summary>
public class Materials : SceneComponent
{
    // The set used for a key is stored until the key returns to normal mode, because several sets may share a variant.
    static readonly ConditionalWeakTable<object, SwapList> currentModes = [];
    static Materials instance;

    [Stored, Description("the special material for each type")] Dictionary<MaterialType, Material> list = [];
    [Stored, Description("sets of the normal, additive and grey variant of a material")] SwapList[] swaps = [];

    [Stored, Description("whether a material that no set knows is swapped as the first set says")]
    bool useUnknownMode;

    public static Material Get(MaterialType type) => instance == null ? null : instance.list.GetOrDefault(type);

    public static Material Swap(object key, Material current, SpriteMode mode) => Swap(key, current, SpriteMode.Normal, mode);

    /// <summary>
    /// Returns the variant for a mode. The key is used to restore the right normal material later, so pass the picture that is
    /// swapped.
    /// </summary>
    public static Material Swap(object key, Material current, SpriteMode currentMode, SpriteMode targetMode)
    {
        if (!currentModes.TryGetValue(key, out var set))
        {
            set = Find(current, currentMode);
            if (set == null && instance != null && instance.useUnknownMode)
                set = instance.swaps.First();
            if (set == null)
            {
                EngineLog.Error($"Unable to locate swap data for {current} as mode {currentMode}");
                return current;
            }
            currentModes.Add(key, set);
        }
        if (targetMode == SpriteMode.Normal)
            currentModes.Remove(key);
        return set.Get(targetMode);
    }

    /// <summary>Returns the variant from the first set that contains the material in any mode, or the material itself if no set does.</summary>
    public static Material Swap(Material current, SpriteMode mode)
    {
        if (instance != null)
            foreach (var set in instance.swaps)
                if (Array.IndexOf(set.Materials, Known(current)) >= 0)
                    return set.Get(mode);
        return current;
    }

    public static Material Swap(Material current, SpriteMode currentMode, SpriteMode targetMode) =>
        Find(current, currentMode) is { } set ? set.Get(targetMode) : current;

    protected override void WhenCreated()
    {
        instance = this;
        foreach (var set in swaps)
            for (var i = 0; i < set.Materials.Length; i++)
                set.Materials[i] = Known(set.Materials[i]);
    }

    static SwapList Find(Material current, SpriteMode mode) =>
        instance == null ? null : Array.Find(instance.swaps, set => set.Get(mode) == Known(current));

    /// <summary>Pictures of the interface without a material have the default one.</summary>
    static Material Known(Material material) => material == null ? Material.DefaultInterface : material;

    /// <summary>Variants of one material, by <see cref="SpriteMode"/>.</summary>
    public class SwapList
    {
        public Material[] Materials = [];

        public Material Get(SpriteMode mode) => Materials.Get((int)mode);
    }
}

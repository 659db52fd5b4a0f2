namespace Vantor.SDK;

public partial class ModeSwitcher : ITemplateLoaded
{
    [Stored, Description("the modes as designers write them, by name and in the order of their numbers. Gone when the template is loaded")]
    Dictionary<string, ModeLook> modes;

    /// <summary>Works out the default state from the template as written, then shows the selected mode.</summary>
    void ITemplateLoaded.TemplateLoaded()
    {
        if (modes.Count > 0)
            ModeObjects = [.. ModeObjects, .. ModeLook.MakeModes(modes)];
        modes = null;

        var all = new List<ISwitchData>();
        foreach (var one in ModeObjects)
            all.AddRange(Array.FindAll(one.Data, static data => data != null));
        var defaults = new List<ISwitchData>();
        var kinds = new HashSet<Type>();
        foreach (var data in all)
            if (kinds.Add(data.GetType()) && data.GetDefaults(all) is { } own)
                defaults.AddRange(own);
        // Entries are applied from the last to the first, so those that a designer wrote win.
        DefaultState.Data = [.. DefaultState.Data, .. defaults];

        // Clones start in the selected mode, so that assigning the same mode again does not need to change anything.
        if (!ModeObjects.IsInRange(mode))
            return;
        ApplyLooks(DefaultState.Data, true);
        ApplyLooks(ModeObjects[mode].Data, false);
    }

    static void ApplyLooks(ISwitchData[] changes, bool isDefault)
    {
        for (var i = changes.Length - 1; i >= 0; i--)
            if (changes[i] != null && IsLook(changes[i]))
                changes[i].Apply(isDefault);
    }

    /// <summary>Entries that start animations or make calls are applied only on the instantiated copy.</summary>
    static bool IsLook(ISwitchData data) => data is SwitchUILocale || data.GetDefaults([]) != null;
}

/*
 * Turns the modes that designers write into the entries a ModeSwitcher applies. While the template
 * is loaded, the switcher passes its looks to MakeModes, which first collects the texts that the
 * looks change and then has MakeEntries build the entries of each look. Objects are resolved to
 * components on the way, and one without a fitting component ends the loading with a
 * FormatException. UILocale and CanvasPicker components may be added to the template in the
 * process.
 */
namespace Vantor.SDK;

/// <summary>
/// A mode as designers write it. Objects are named by their paths. Changes made by other modes are reverted automatically.
/// </summary>
public class ModeLook
{
    [Description("objects that are shown in this mode and hidden in every mode that does not list them")]
    [Stored] SceneObject[] show = [];

    [Description("components that work in this mode only, as Path/Class")]
    [Stored] SceneComponent[] enable = [];

    [Description("canvases seen in this mode only, while their objects stay active")]
    [Stored] Canvas[] canvas = [];

    [Description("pictures by object")]
    [Stored] Dictionary<SceneObject, Sprite> sprite = [];

    [Description("colours by object")]
    [Stored] Dictionary<SceneObject, Color> color = [];

    [Description("materials by object")]
    [Stored] Dictionary<SceneObject, Material> material = [];

    [Description("language keys by object")]
    [Stored] Dictionary<SceneObject, string> text = [];

    [Description("animator triggers by object")]
    [Stored] Dictionary<Animator, string> trigger = [];

    [Description("calls made whenever the mode is chosen")]
    [Stored] DesignerEvent call = new();

    [Description("entries of any kind")]
    [Stored] ModeSwitcher.ISwitchData[] more = [];

    internal static List<ModeSwitcher.ObjectArray> MakeModes(Dictionary<string, ModeLook> looks)
    {
        // Holds the tag each text has in the template. This must be read before a mode is applied,
        // or the tag of that mode would pass for the original.
        var texts = new Dictionary<UILocale, string>();
        foreach (var look in looks.Values)
            if (look != null)
                foreach (var target in look.text.Keys)
                {
                    var locale = LocaleOf(target);
                    texts[locale] = locale.LocaleTag;
                }
        // A null look still becomes a mode, though an empty one, because modes are chosen by index
        // and the later ones would move up otherwise.
        var made = new List<ModeSwitcher.ObjectArray>();
        foreach (var (name, look) in looks)
            made.Add(new() { ModeName = name, Data = (look ?? new ModeLook()).MakeEntries(texts) });
        return made;
    }

    ModeSwitcher.ISwitchData[] MakeEntries(Dictionary<UILocale, string> texts)
    {
        // Entries are applied from the last to the first, so those in `more` come last and
        // override the ones made from the other fields.
        var entries = new List<ModeSwitcher.ISwitchData>(more);
        if (show.Length > 0)
            entries.Add(new SwitchObjects { Objects = show });
        if (enable.Length > 0)
            entries.Add(new SwitchComponents { Сomponents = enable });
        if (canvas.Length > 0)
            entries.Add(new SwitchCanvas(canvas));
        foreach (var (target, value) in sprite)
            entries.Add(new SwitchSprite { Image = Picture<SpritePainter, Image>(target), Sprite = value });
        foreach (var (target, value) in color)
            entries.Add(new SwitchColor { Graphic = Picture<SpritePainter, UiPainter>(target), Color = value });
        foreach (var (target, value) in material)
            entries.Add(new SwitchMaterial { Graphic = Picture<Painter, UiPainter>(target), Material = value });
        // Only the trigger is filled in. The state to jump to and the controller keep their
        // defaults, so the animator is not made to change either.
        foreach (var (target, value) in trigger)
            entries.Add(new ModeSwitcherAnimator { _animator = target, triggers = [value] });
        // IsSoft stays false here, so setting the mode that is current already does not repeat the
        // calls.
        if (call.Calls.Count > 0)
            entries.Add(new ModeSwitcherEvent { OnMode = call });

        // Texts have no default state. A mode without a text gets the template's text, but a text set by code is kept.
        var own = new Dictionary<UILocale, string>();
        // Keyed by component rather than by object, to match the keys that MakeModes collected
        // through the same LocaleOf.
        foreach (var (target, value) in text)
            own[LocaleOf(target)] = value;
        foreach (var (locale, tag) in texts)
            if (own.TryGetValue(locale, out var value) || (value = tag) != "")
                entries.Add(new SwitchUILocale { Component = locale, Tag = value });
        return [.. entries];
    }

    /// <summary>
    /// Prefers the component of the scene to the one of the interface if an object has both.
    /// </summary>
    static SceneComponent Picture<TWorld, TInterface>(SceneObject target) where TWorld : SceneComponent where TInterface : SceneComponent
    {
        if (target.Get<TWorld>() is { } world)
            return world;
        return target.Get<TInterface>() is { } picture ? picture
            : throw new FormatException($"a mode changes '{target.ObjectName}', which has neither {typeof(TWorld).Name} nor {typeof(TInterface).Name}");
    }

    /// <summary>
    /// Puts a missing UILocale on the named object itself, even if the Text is further below. The
    /// next call for that object finds it, so both passes work with the same component.
    /// </summary>
    static UILocale LocaleOf(SceneObject target)
    {
        if (target.Get<UILocale>() is { } present)
            return present;
        return target.GetBelow<Text>(true) is { } ? target.Add<UILocale>()
            : throw new FormatException($"a mode writes a text on '{target.ObjectName}', which has no Text on or below it");
    }
}

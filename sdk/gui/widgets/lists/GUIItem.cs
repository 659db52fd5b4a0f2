namespace Vantor.SDK;

/// <summary>An entry of a <see cref="GUIList"/>. Entries are reused: <see cref="Init"/> begins each use and <see cref="Deinit"/> ends it.</summary>
public class GUIItem : SceneComponent
{
    public event Action<GUIItem> OnInit;
    public event Action<GUIItem> OnDeInit;

    /// <summary>The position that was requested when the list returned this entry.</summary>
    [NonSerialized] public int index;

    /// <summary>This sound is played once in each use.</summary>
    [Sound]
    public string SoundOnAppear = "";

    Text effectsForText;
    TextOutline outline;
    TextShadow shadow;

    public bool IsInitialized { get; protected set; }

    public static Color GoodColor => FontColorSettings.GoodColor;
    public static Color GoodOutlineColor => FontColorSettings.GoodOutlineColor;
    public static Color BadColor => FontColorSettings.BadColor;
    public static Color BadOutlineColor => FontColorSettings.BadOutlineColor;
    public static Color StandartColor => FontColorSettings.StandartColor;
    public static Color StandartOutlineColor => FontColorSettings.StandartOutlineColor;
    public static Color WarningColor => FontColorSettings.WarningColor;

    public virtual void Init()
    {
        if (!IsInitialized)
            Sound.Play(SoundOnAppear);
        IsInitialized = true;
        OnInit?.Invoke(this);
    }

    public virtual void Deinit()
    {
        IsInitialized = false;
        OnDeInit?.Invoke(this);
    }

    /// <summary>Returns the outline and shadow colour for a text of that colour.</summary>
    internal static Color OutlineFor(Color _color) => BDColor.IsSame(_color, BadColor) ? BadOutlineColor
        : BDColor.IsSame(_color, GoodColor) ? GoodOutlineColor : StandartOutlineColor;

    /// <summary>Sets the colour of a text together with its outline and shadow.</summary>
    protected void ExtendedChangeColor(Color _color, Text _text)
    {
        if (_text == null)
            return;
        GetEffects(_text);
        _text.Color = _color;
        var effect = OutlineFor(_color);
        if (outline != null)
            outline.Color = effect;
        if (shadow != null)
            shadow.Color = effect;
    }

    void GetEffects(Text text)
    {
        if (text == effectsForText)
            return;
        effectsForText = text;
        outline = text.SceneObject.Get<TextOutline>();
        shadow = text.SceneObject.Get<TextShadow>();
    }
}

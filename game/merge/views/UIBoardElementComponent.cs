namespace Vantor.Game;

/// <summary>A part of the view of a piece. Views are pooled, so <see cref="OnDeInitialize"/> must remove every handler.</summary>
public abstract class UIBoardElementComponent : SceneComponent
{
    public UIBoardElement Owner { get; private set; }

    /// <summary>The piece, while the view is bound.</summary>
    public IElement Element { get; private set; }

    public void Initialize(UIBoardElement owner)
    {
        (Owner, Element) = (owner, owner.Element);
        OnInitialize();
    }

    public void DeInitialize()
    {
        OnDeInitialize();
        (Owner, Element) = (null, null);
    }

    protected virtual void OnInitialize() { }

    protected virtual void OnDeInitialize() { }

    /// <summary>Sets mode 1 or 0 of a switcher that may be left out or destroyed.</summary>
    protected static void Switch(ModeSwitcher switcher, bool isOn)
    {
        if (switcher != null)
            switcher.Mode = isOn ? 1 : 0;
    }
}

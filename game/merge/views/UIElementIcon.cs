namespace Vantor.Game;

/// <summary>Shows the picture of a piece, or of what a bubble holds.</summary>
public class UIElementIcon : UIBoardElementComponent
{
    [Stored] Image _image;
    [Stored, Description("mode 0 for a locked piece, else 1")] ModeSwitcher _modeSwitcher;

    protected override void OnInitialize()
    {
        _image.Sprite = Element.Unwrapped().Data.EntryIcon;
        ShowEnabled(Element.IsEnable);
        Element.OnEnableStateChange += ShowEnabled;
    }

    protected override void OnDeInitialize() => Element.OnEnableStateChange -= ShowEnabled;

    void ShowEnabled(bool isEnabled) => Switch(_modeSwitcher, isEnabled);
}

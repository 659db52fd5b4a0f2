namespace Vantor.SDK;

/// <summary>Shows one extra button of <see cref="UIConfirmAction"/> in a bound list.</summary>
public class UIConfirmButton : BindableGUIItem<UIConfirmAction.CustomButton>
{
    public BDSprite Icon { get; } = new();
    public BDAction Action { get; } = new();

    protected override void ApplyData(UIConfirmAction.CustomButton button)
    {
        Icon.Value = button?.Icon.GetSprite();
        Action.Value = button?.Action;
    }
}

namespace Vantor.Game;

/// <summary>Greys a button out while the player cannot pay its price.</summary>
public class ValidatePurchaseAndToggleButton : SceneComponent
{
    [Stored, Description("its mode 0 is for a price that is too high, and 1 for one that can be paid")] ModeSwitcher _toggleButton;
    [Stored] Button _button;

    public void Validate(IItem price)
    {
        if (price is { id: not -1 } && _button != null && _toggleButton != null)
            SetActiveButton(PlayerItems.Current.CanRemoveItem(price));
    }

    public void SetActiveButton(bool active)
    {
        _button.Interactable = active;
        _toggleButton.Mode = active ? 1 : 0;
    }
}

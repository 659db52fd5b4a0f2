namespace Vantor.SDK;

/// <summary>A button that is either free or shows a price.</summary>
public class PriceButton : SceneComponent
{
    public enum Modes { Free = 0, Price = 1 }

    [Description("its modes are Free and Price, in this order")] public ModeSwitcher mode;
    public Text price;
    public Button button;

    [Description("shows what the price is paid in")]
    public Image icon;

    public Modes Mode
    {
        get => (Modes)mode.Mode;
        set => mode.Mode = (int)value;
    }

    public void SetPrice(int value) => price.text = value.ToString();

    /// <summary>Shows a price, or "Free" when there is none.</summary>
    public void Set(IItem cost) => Set(cost?.Icon, cost?.Count ?? 0);

    /// <summary>Shows an amount of a currency, or "Free" when the amount is 0.</summary>
    public void Set(Sprite currency, double amount)
    {
        Mode = amount > 0 ? Modes.Price : Modes.Free;
        icon.Sprite = currency;
        price.text = amount.ToStringShortened();
    }
}

namespace Vantor.SDK;

/// <summary>A button that is either free or shows a price.</summary>
public class PriceButton : SceneComponent
{
    public enum Modes { Free = 0, Price = 1 }

    public ModeSwitcher mode;
    public Text price;
    public Button button;

    public Modes Mode
    {
        get => (Modes)mode.Mode;
        set => mode.Mode = (int)value;
    }

    public void SetPrice(int value) => price.text = value.ToString();
}

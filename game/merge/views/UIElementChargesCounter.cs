namespace Vantor.Game;

/// <summary>Shows the charges of a tool that has more than one.</summary>
public class UIElementChargesCounter : UIBoardElementComponent
{
    [Description("switched on while the piece has two or more charges")] public ModeSwitcher ViewSwitcher;
    [Stored] Text chargesText;

    protected override void OnInitialize()
    {
        (Element as LevelConverterElement)?.OnChargesCountChanged += Refresh;
        Refresh();
    }

    protected override void OnDeInitialize() => (Element as LevelConverterElement)?.OnChargesCountChanged -= Refresh;

    void Refresh()
    {
        var charges = (Element as LevelConverterElement)?.ChargesCount ?? 0;
        Switch(ViewSwitcher, charges >= 2);
        if (charges >= 2)
            chargesText.text = $"x {charges}";
    }
}

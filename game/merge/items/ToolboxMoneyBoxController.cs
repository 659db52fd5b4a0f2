namespace Vantor.Game;

/// <summary>Feeds the money box with every tap on a source.</summary>
public class ToolboxMoneyBoxController : MoneyBoxFeeder
{
    protected override void WhenCreated() => ToolBoxState.OnTapAccept += AddCurrency;

    protected override void WhenDestroyed() => ToolBoxState.OnTapAccept -= AddCurrency;
}

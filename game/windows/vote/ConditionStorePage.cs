namespace Vantor.Game;

/// <summary>True when the address of the game's store page is set.</summary>
public class ConditionStorePage : Vantor.SDK.Condition
{
    protected override void OnInit() => IsTrue = BundleDataBilling.HasStorePage;

    protected override void OnDeInit() { }
}

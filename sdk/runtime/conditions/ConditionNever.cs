namespace Vantor.SDK;

/// <summary>Is never true. It keeps a quest from being given by its list when only code may begin it.</summary>
public class ConditionNever : Condition
{
    protected override void OnInit() { }
    protected override void OnDeInit() { }
}

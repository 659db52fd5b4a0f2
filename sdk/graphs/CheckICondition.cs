namespace Vantor.SDK;

/// <summary>Lets a graph ask any condition of the game: `!CheckICondition { Condition: !ConditionLevel { Level: 5 }, False: later }`.</summary>
public class CheckICondition : GraphCondition
{
    public ICondition Condition;

    public override string info => Condition != null ? "Check: " + Condition : base.info;

    protected override void OnEnable() => Condition?.Init();

    protected override void OnDisable() => Condition?.DeInit();

    protected override bool Check() => Condition.IsTrue;
}

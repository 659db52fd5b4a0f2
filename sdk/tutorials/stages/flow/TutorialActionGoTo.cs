namespace Vantor.SDK;

/// <summary>Makes the list of another stage go on at that stage. Without a target it holds its list.</summary>
public class TutorialActionGoTo : TutorialAction, ITemplateLoaded
{
    public TutorialStage Target;

    [Description("in place of Target: the custom name of a stage of the same tutorial")]
    public string label = "";

    void ITemplateLoaded.TemplateLoaded()
    {
        if (label.Length == 0)
            return;
        Target = SceneObject.GetAll<TutorialStage>().Find(stage => stage is not TutorialActionGoTo && stage.name == label);
        if (Target == null)
            throw new FormatException($"there is no label '{label}'");
    }

    protected override void Begin()
    {
        if (Target != null)
            Target.Owner.StateChange(Target);
    }

    protected override string Autoname() => Target != null ? Target.name : "NULL";
}

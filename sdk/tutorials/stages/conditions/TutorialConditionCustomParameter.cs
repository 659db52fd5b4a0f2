namespace Vantor.SDK;

/// <summary>A gate: completes if the build has a parameter, and otherwise never.</summary>
public class TutorialConditionCustomParameter : TutorialCondition
{
    [Description("the name of a switch that must be on in this build")] public string parameterNeeded;

    public bool gotParameter => BundleDataMisc.HasParameter(parameterNeeded);

    protected override void Begin()
    {
        if (gotParameter)
            Complete();
    }

    protected override string Autoname() => ": " + parameterNeeded;
}

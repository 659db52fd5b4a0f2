namespace Vantor.SDK;

/// <summary>Designers may write this list of stages as a script: phrases in place of classes.</summary>
public sealed class ScriptAttribute : ListFormAttribute
{
    public override DataNode Rewrite(DataNode list) => StageScript.Expand(list);
}

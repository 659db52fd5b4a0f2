namespace Vantor.Engine;

/// <summary>Lets designers write the list in this field in a short form of its own.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class ListFormAttribute : Attribute
{
    /// <summary>Returns the list in the ordinary form. Report mistakes to <see cref="DataProblems"/> and leave those items out.</summary>
    public abstract DataNode Rewrite(DataNode list);
}

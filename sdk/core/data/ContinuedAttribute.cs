namespace Vantor.SDK;

/// <summary>Each item of this list begins with the fields of the one before it, so its text says only what differs.</summary>
public sealed class ContinuedAttribute : ListFormAttribute
{
    public override DataNode Rewrite(DataNode list)
    {
        DataNode before = null;
        return list.With(list.Entries.ConvertAll(item => item with { Value = before = before == null ? item.Value : before.MergedWith(item.Value) }));
    }
}

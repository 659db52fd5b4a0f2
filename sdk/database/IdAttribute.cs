namespace Vantor.SDK;

/// <summary>Marks an integer field that holds the id of an entry of that database. Designers write the entry's name.</summary>
public sealed class IdAttribute(Type type) : TextFormAttribute
{
    public Type Type { get; } = type;

    public override object Read(string text) => EntryNames.Find(Type, text);
}

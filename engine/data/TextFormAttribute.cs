namespace Vantor.Engine;

/// <summary>A custom parser for a numeric field, such as an id that designers write as a name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class TextFormAttribute : Attribute
{
    /// <summary>Returns the field's value. Throw a <see cref="FormatException"/> that says what is wrong with the text.</summary>
    public abstract object Read(string text);
}

namespace Vantor.Engine;

/// <summary>Reads the texts of a field of numbers that stand for something else, such as ids that designers write as names.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class TextFormAttribute : Attribute
{
    /// <summary>The field's value. Throw a <see cref="FormatException"/> that says what is wrong with the text.</summary>
    public abstract object Read(string text);
}

namespace Vantor.Engine;

/// <summary>A plain class whose designer data may be one text, such as a formula: `price: L * 10`.</summary>
public interface IMadeFromText
{
    /// <summary>Fills this new object. Throw a <see cref="FormatException"/> that says what is wrong with the text.</summary>
    void MakeFromText(string text);
}

namespace Vantor.Engine;

/// <summary>A text of a dialogue tree. Designers write its key in the language tables, and the view looks it up.</summary>
public sealed class Statement : IMadeFromText
{
    public string Key = "";

    void IMadeFromText.MakeFromText(string text) => Key = text;
}

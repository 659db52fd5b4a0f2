namespace Vantor.SDK;

/// <summary>A button that a hint offers.</summary>
public class ButtonData
{
    public string text;
    public Action action;
    public string link;
    public Color color;
}

/*
 * Pairs an icon with a text that also serves as its label.
 */
namespace Vantor.Game;

public class IconWithText(Sprite icon, string text) : ILabeledIcon
{
    public Sprite Icon { get; set; } = icon;
    public string Text { get; set; } = text;

    string ILabeledIcon.Label => Text;
}

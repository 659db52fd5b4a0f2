namespace Vantor.SDK;

/// <summary>Changes what lies behind the actors.</summary>
public class SetWindowBackground : DialogueNode
{
    [Flags]
    public enum Background { Solid = 1, Vignette = 2, Stripes = 4, Default = 64 }

    public Background Type = Background.Default;

    [Description("a picture that fills the screen behind the actors, or none")]
    public Sprite Picture;

    protected override NodeStatus OnExecute()
    {
        Tree.SendMessage(this, new Message(Type, Picture));
        return Done();
    }

    public sealed record Message(Background Type, Sprite Picture);
}

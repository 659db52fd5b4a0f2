namespace Vantor.SDK;

/// <summary>Names a bubble template of <see cref="Bubbles"/>. Other modules may create further values.</summary>
public class BubbleType : CustomEnum<int>
{
    public static readonly BubbleType
        Button = new(1),
        Zzz = new(2),
        Smile = new(3),
        Drop = new(4),
        Clock = new(5),
        Animal = new(6),
        Upgrade = new(7),
        Bound = new(8),
        Icon = new(0);

    public BubbleType() { }

    public BubbleType(int value) : base(value) { }
}

namespace Vantor.SDK;

/// <summary>The standard icons of the interface; <see cref="IconManager"/> knows their pictures.</summary>
public class Icons : CustomEnum<int>
{
    public static readonly Icons
        ok = new(1),
        cancel = new(2),
        defaultItem = new(3),
        basket_start = new(4),
        citizen = new(14),
        area = new(15),
        people = new(16),
        wip = new(18),
        flip = new(19),
        social = new(20),
        storage = new(21),
        time = new(100);

    public Icons() { }

    public Icons(int _value) : base(_value) { }
}

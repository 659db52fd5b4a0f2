/*
 * Checks enumerations built from classes, whose members wrap a string or a number. The small
 * nested types are the test data: their static fields are the members that IEnumUtilities finds by
 * name or value. One test covers comparing and converting single members, the other looks members
 * up through the information gathered for a type.
 */
namespace Cloverfold.Tests;

public class EnumerationTests
{
    class Event : CustomEnum<string>
    {
        public static readonly Event PAYMENT = new("PAYMENT");
        public Event() { }
        public Event(string value) : base(value) { }
    }

    class Bubble : CustomEnum<int>
    {
        public static readonly Bubble Drop = new(4), Zzz = new(2), Icon = new(0);
        public Bubble() { }
        public Bubble(int value) : base(value) { }
    }

    /// <summary>
    /// Two members share the value 1, which would make a lookup by value ambiguous, so gathering
    /// the information for this type must throw.
    /// </summary>
    class Twins : CustomEnum<int>
    {
        public static readonly Twins A = new(1), B = new(1);
        public Twins(int value) : base(value) { }
    }

    class BubbleNames : IEnumDictionary<Bubble, int, string>;

    [Fact]
    public void Equal_values_are_the_same_member()
    {
        // Members equal their bare value from either side, and the case of letters counts.
        Assert.True(Event.PAYMENT == "PAYMENT" && "PAYMENT" == Event.PAYMENT && Event.PAYMENT != "payment");
        Assert.Equal(Event.PAYMENT, (CustomEnum<string>)"PAYMENT");
        Event none = null;
        Assert.True(none == null && Event.PAYMENT != null && (string)none == null);
        Assert.True(Bubble.Drop.CompareTo(Bubble.Zzz) > 0);
        // Members of different enumerations have no order between them and compare as 0 instead of
        // throwing.
        Assert.Equal(0, Bubble.Drop.CompareTo(Event.PAYMENT));
        Assert.Equal("new Event(\"PAYMENT\")", Event.PAYMENT.GetDefinitionLine);
        // A text value converts if it is a number, as 12 is. PAYMENT is not and gives a format
        // error.
        Assert.Equal((4, 12), (Convert.ToInt32(Bubble.Drop), new Event("12").ToInt32(null)));
        Assert.Throws<FormatException>(() => Event.PAYMENT.ToInt32(null));
    }

    [Fact]
    public void Members_are_found_by_name_and_value()
    {
        // Names come in the order of declaration, not by value, which would put Icon first.
        Assert.Equal(["Drop", "Zzz", "Icon"], IEnumUtilities.GetNames(typeof(Bubble)));
        // The name is found through the declaring type. An undeclared value has none, and neither
        // has a text cast to the base class, which no longer knows about Event.
        Assert.Equal(("PAYMENT", "", ""), (Event.PAYMENT.TypeName, new Event("?").TypeName, ((CustomEnum<string>)"PAYMENT").TypeName));
        // A member may also hold the bare value.
        var links = IEnumUtilities.GetInfo<DeepLinkTag>();
        // The cast to object selects the lookup from value to name. The second argument is the
        // fallback.
        Assert.Equal("InviteFriend", links[(object)"invite", ""]);
        Assert.Equal(new DeepLinkTag("invite"), links["InviteFriend", (object)null]);
        Assert.Equal(new DeepLinkTag("invite"), IEnumUtilities.GetValues<DeepLinkTag>(true)["InviteFriend"]);
        var info = IEnumUtilities.GetInfo<Event>();
        Assert.True(info.TryCast("PAYMENT", out Event made) && made == Event.PAYMENT);
        Assert.False(info.TryCast(5, out made));
        Assert.Null(IEnumUtilities.GetInfo(typeof(string)));
        Assert.ThrowsAny<ArgumentException>(() => IEnumUtilities.GetInfo<Twins>());
    }
}

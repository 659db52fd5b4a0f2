namespace Vantor.Game;

/// <summary>Is enabled while its object shows a neighbour at work, who is then not seen anywhere else.</summary>
public class StandIn : SceneComponent
{
    static readonly List<StandIn> all = [];

    [Stored, Description("the neighbour who is seen here")] EntityData neighbour;
    [Stored, Description("left out, the neighbour is seen as long as the object is active")] SpritePainter picture;

    bool isSeen;

    /// <summary>A neighbour has appeared or gone somewhere.</summary>
    public static event Action<EntityData> OnChanged;

    public static bool Shows(EntityData neighbour) => all.Exists(one => one.isSeen && one.neighbour == neighbour);

    protected override void WhenEnabled()
    {
        all.Add(this);
        Check();
    }

    protected override void WhenDisabled()
    {
        all.Remove(this);
        if (isSeen)
            OnChanged?.Invoke(neighbour);
        isSeen = false;
    }

    protected override void EveryFrame() => Check();

    void Check()
    {
        var wasSeen = isSeen;
        isSeen = picture == null || picture.Color.A > 0;
        if (isSeen != wasSeen)
            OnChanged?.Invoke(neighbour);
    }
}

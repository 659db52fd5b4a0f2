namespace Vantor.Game;

/// <summary>
/// Keeps an area in the shade while it is locked. When the player opens it, the sunlight sweeps over it from the side of an open neighbour:
/// the weeds vanish, flowers come up and confetti flies.
/// </summary>
[Needs(typeof(Area))]
public sealed class AreaSunlight : SceneComponent
{
    /// <summary>How fast the light runs, in cells a second, and how wide its front is.</summary>
    const float Speed = 9, Front = 3;

    Area area;
    RectInt cells;
    Coroutine sweep;

    protected override void WhenCreated()
    {
        area = SceneObject.Get<Area>();
        cells = new((int)area.ZoneBorder.Min.X, (int)area.ZoneBorder.Min.Z, (int)area.Size.X, (int)area.Size.Z);
        area.OnUnlocked += OnUnlocked;
        Area.OnZoneUnlock += Celebrate;
        Area.OnTimerBeginAfterBuying += OnPaid;
    }

    protected override void WhenStarted() => OnUnlocked(area.Unlocked || area.UnlockedByDefault);

    protected override void WhenDestroyed()
    {
        Area.OnZoneUnlock -= Celebrate;
        Area.OnTimerBeginAfterBuying -= OnPaid;
    }

    void OnUnlocked(bool unlocked)
    {
        if (unlocked && sweep != null)
            return;
        this.StopCoroutine(ref sweep);
        Light(area.Center.xz(), unlocked ? float.MaxValue : 0);
    }

    void OnPaid(Area paid)
    {
        if (paid != area)
            return;
        Sound.Play("hammer");
        Effects.Play(area.Center, "Puff");
    }

    void Celebrate(Area opened)
    {
        if (opened != area)
            return;
        GameCamera.Instance.Show(area.Center);
        var neighbour = area.Neighbours.Find(static other => other.Unlocked);
        this.StopCoroutine(ref sweep);
        sweep = StartCoroutine(Sweep(neighbour == null ? area.Center : (area.Center + neighbour.Center) / 2));
    }

    IEnumerator Sweep(Vector3 source)
    {
        Light(source.xz(), 0);
        // The reward, a sound and a text take long the first time, so each has a frame of its own.
        yield return Yield.Seconds(0.05f);
        Sound.Play("land-opens");
        yield return Yield.Seconds(0.05f);
        SoaringText.Show(Language.Get("area_opened", [area.ObjectName.Localize()]), 3);
        var farthest = Vector3.Distance(source, area.Center) + area.Size.X * 0.75f;
        var nextPuff = 1f;
        for (float reach = 0; reach < farthest + Front; reach += Speed * FrameTime.Delta)
        {
            Light(source.xz(), reach);
            for (; nextPuff < reach; nextPuff += 0.22f)
            {
                var (sin, cos) = MathF.SinCos(Dice.Range(-1.3f, 1.3f) + MathF.Atan2(area.Center.Z - source.Z, area.Center.X - source.X));
                var place = source + new Vector3(cos, 0, sin) * (nextPuff - 1);
                if (area.IsInside(place) && Ground.Instance.At(place) != GroundKind.Water)
                    Effects.Play(place.SetY(0.2f), ChooseEffect());
            }
            yield return null;
        }
        Light(source.xz(), float.MaxValue);
        Sound.Play("quest-done");
        for (var side = -1; side <= 1; side++)
            Effects.Play(area.Center + new Vector3(2.5f, 0, -2.5f) * side, "Confetti");
        sweep = null;
    }

    static string ChooseEffect() => Dice.Fraction switch
    {
        < 0.55f => "Twinkle",
        < 0.8f => "Rustle",
        _ => "DustSmall",
    };

    /// <summary>Lights the cells within reach of a source, and shades the others.</summary>
    void Light(Vector2 source, float reach)
    {
        for (var x = cells.XMin; x < cells.XMax; x++)
            for (var z = cells.YMin; z < cells.YMax; z++)
                Ground.Instance.Sunlight[x, z] = Math.Clamp((reach - Vector2.Distance(source, new(x + 0.5f, z + 0.5f))) / Front, 0, 1);
    }
}

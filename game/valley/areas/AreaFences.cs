namespace Vantor.Game;

/// <summary>Lays a fence between all neighbouring areas, with gaps for lanes and water. A row is seen while it parts open land from locked land.</summary>
public sealed class AreaFences : SceneComponent
{
    const float Inset = 0.3f;

    [Stored] AreaManager areas;
    [Stored] AreaBorder piece;

    protected override void WhenStarted()
    {
        foreach (var area in areas.Areas)
            foreach (var neighbour in area.Neighbours)
                if (neighbour.Index > area.Index)
                    AddRow(area, neighbour);
    }

    void AddRow(Area area, Area neighbour)
    {
        var row = new SceneObject($"{area.ObjectName} to {neighbour.ObjectName}");
        row.SetActive(false);
        row.Transform.SetParent(Transform, false);
        var decor = row.Add<AreaDecorElement>();
        (decor.Dependencies, decor.Mode) = ([area, neighbour], AreaDecorElement.ShowMode.HideWhenAllSameUnlockedState);

        Vector3 from = Vector3.Max(area.ZoneBorder.Min, neighbour.ZoneBorder.Min).SetY(0), to = Vector3.Min(area.ZoneBorder.Max, neighbour.ZoneBorder.Max).SetY(0);
        var side = to.X - from.X > to.Z - from.Z ? AreaBorderBase.Side.North : AreaBorderBase.Side.East;
        // It stands a little inside the area that opens later, clear of the buildings on the other.
        var shift = Maths.Normalize(neighbour.Center - area.Center) * (neighbour.Level > area.Level ? Inset : -Inset);
        var barrier = row.Add<WalkBarrier>();
        var variant = piece.variants[0];
        var step = Maths.Normalize(to - from) * variant.SizeMin;
        for (var i = 0; i < (int)(Vector3.Distance(from, to) / variant.SizeMin); i++)
        {
            var place = from + shift + step * (i + variant.Pivot);
            if (!IsOnGrass(place - step * 0.3f) || !IsOnGrass(place + step * 0.3f))
                continue;
            barrier.Lines.Add((from + step * i, from + step * (i + 1)));
            variant.Init(piece.SceneObject.Clone(row.Transform, position: place, active: true).Get<AreaBorder>(), side);
        }
        row.SetActive(true);
        decor.Check();
    }

    static bool IsOnGrass(Vector3 place) => Ground.Instance.At(place) == GroundKind.Meadow;
}

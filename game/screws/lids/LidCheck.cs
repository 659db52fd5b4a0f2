namespace Vantor.Game;

/// <summary>Finds lids that cannot be built or played as they are written.</summary>
sealed class LidCheck : ContentCheck
{
    const float LeastHoleDistance = 0.55f;

    /// <summary>A screw nearer than this to a plate's edge would break through it, or push the plate away.</summary>
    const float LeastEdgeDistance = 0.17f;

    public override string Rule => "A lid's holes lie apart, its screws are clear of the plates' edges, and its solution moves screws between its holes.";

    public override void Run(ContentReport report) => report.ForEach<Lid>((path, lid) =>
    {
        try
        {
            foreach (var (field, problem) in Problems(lid))
                report.Add(path, lid, field, problem);
        }
        catch (FormatException e)
        {
            report.Add(path, lid, nameof(lid.screws), e.Message);
        }
    });

    static IEnumerable<(string Field, string Problem)> Problems(Lid lid)
    {
        var holes = lid.HoleNames;
        var points = Array.ConvertAll(holes, LidSpot.Parse);
        for (var i = 0; i < holes.Length; i++)
            for (var k = 0; k < i; k++)
                if (Vector2.Distance(points[i], points[k]) < LeastHoleDistance)
                    yield return (nameof(lid.screws), $"the holes {holes[k]} and {holes[i]} are too close to each other");

        List<string> screws = [.. LidSpot.Split(lid.screws)];
        for (var i = 0; i < lid.plates.Length; i++)
        {
            var plate = lid.plates[i];
            if (!screws.Exists(screw => plate.Distance(LidSpot.Parse(screw)) < 0))
                yield return (nameof(lid.plates), $"no screw holds plate {i + 1}");
            foreach (var screw in screws.FindAll(screw => Math.Abs(plate.Distance(LidSpot.Parse(screw))) < LeastEdgeDistance))
                yield return (nameof(lid.screws), $"the screw {screw} is on the edge of plate {i + 1}");
        }

        if (lid.plates.Length > 0 && lid.Moves.Length == 0)
            yield return (nameof(lid.solution), "the lid has no solution");
        var open = LidSpot.Split($"{lid.screws} {lid.spare}");
        foreach (var move in lid.Moves)
        {
            if (move is not [var from, var to] || screws.Contains(to) || Array.IndexOf(open, to) < 0 || !screws.Remove(from))
            {
                yield return (nameof(lid.solution), $"{string.Join('-', move)} does not move a screw into an empty hole");
                yield break;
            }
            screws.Add(to);
        }
    }
}

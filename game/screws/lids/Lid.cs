namespace Vantor.Game;

/// <summary>A level of the screw puzzle as designers write it. It builds the board's holes and plates when it is created.</summary>
public class Lid : SceneComponent
{
    /// <summary>The collision layer of plates. Each lies at its own depth, so they pass over each other and catch only on screws.</summary>
    const int PlateLayer = 1;

    [Description("from the back to the front")] public LidPlate[] plates = [];
    [Description("the holes that start with a screw, which pierces all plates there")] public string screws = "";
    [Description("the holes that start empty")] public string spare = "";
    [Description("the holes that open for a price")] public string corks = "";
    [Description("moves that win without boosters, such as c7-e12; a test plays them")] public string solution = "";

    [Stored] Hole holeTemplate;
    [Stored] Iron plateTemplate;

    public string[] HoleNames => LidSpot.Split($"{screws} {spare} {corks}");

    /// <summary>The solution's moves, each as the names of two holes.</summary>
    public string[][] Moves => Array.ConvertAll(LidSpot.Split(solution), static move => move.Split('-'));

    /// <summary>Returns the hole at a point such as c7.</summary>
    public Hole HoleAt(string name) => Transform.Find(name).SceneObject.Get<Hole>();

    protected override void WhenCreated()
    {
        World2D.IgnoreLayers(PlateLayer, PlateLayer);
        var level = SceneObject.Get<BoltsLevel>();
        string[] screwNames = LidSpot.Split(screws), corkNames = LidSpot.Split(corks);
        foreach (var name in HoleNames)
        {
            var hole = Add(holeTemplate, name, LidSpot.Parse(name));
            (hole.hasScrew, hole.hasAdsHole) = (Array.IndexOf(screwNames, name) >= 0, Array.IndexOf(corkNames, name) >= 0);
            level.holes.Add(hole);
        }
        var screwPoints = Array.ConvertAll(screwNames, LidSpot.Parse);
        foreach (var plate in plates)
            level.irons.Add(AddPlate(plate, screwPoints));
    }

    Iron AddPlate(LidPlate plate, Vector2[] screwPoints)
    {
        var middle = Vector2.Zero;
        foreach (var point in plate.Points)
            middle += point / plate.Points.Length;
        var iron = Add(plateTemplate, "Plate", middle);
        var shape = iron.SceneObject.Get<Polygon2D>();
        shape.Points = Array.ConvertAll(plate.Points, point => point - middle);
        (shape.Rounding, shape.Filled, shape.Layer) = (plate.Rounding, plate.IsFilled, PlateLayer);
        iron.SceneObject.Get<PlatePicture>().Paint(plate, middle, Array.FindAll(screwPoints, point => plate.Distance(point) < 0));
        return iron;
    }

    T Add<T>(T template, string name, Vector2 point) where T : SceneComponent
    {
        var part = template.SceneObject.Clone(Transform);
        part.ObjectName = name;
        part.Transform.LocalPosition = new(point, 0);
        return part.Get<T>();
    }
}

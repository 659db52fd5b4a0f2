/*
 * Walks the assets of a report and adds a finding for each mistake. Run sends types to CheckType,
 * which compares id, size and view, and sends templates to CheckPlaces, which compares the default
 * entities below one template with each other. Cover enters the cells of each entity in a
 * dictionary that lasts for that template, so the first to claim a cell keeps it and later ones
 * are reported.
 */
namespace Vantor.SDK;

/// <summary>Finds mistakes in entity types and in the places of default entities.</summary>
public class EntityCheck : ContentCheck
{
    /// <summary>The share of the ids that may be in use. The rest leaves time to think of something.</summary>
    const float Usable = 0.75f;

    public override string Rule => "Entity types have a footprint, a view and a picture, and placed entities have ids and cells of their own, far from the limits.";

    public override void Run(ContentReport report)
    {
        // Types without an owner are shared bases that belong to no database, so they are not
        // checked.
        foreach (var (path, asset) in report.Assets)
            if (asset is EntityData type && type.Owner != null)
                CheckType(report, path, type);
            else if (asset is SceneObject template)
                CheckPlaces(report, path, template.GetAllBelow<DefaultEntity>(true));
    }

    static void CheckType(ContentReport report, string path, EntityData type)
    {
        if (type.LocalID > Database.LastLocalID * Usable)
            report.Add(path, $"the id {type.LocalID} is close to the last one, {Database.LastLocalID}");
        var hasSize = ComponentMapObject.GetSize(type) is { X: > 0, Z: > 0 };
        if (type.prefab == null)
        {
            if (hasSize)
                report.Add(path, $"it has a size, so it needs a view: things/{type.ObjectName}.yaml");
            return;
        }
        if (!hasSize && type.prefab.GetBelow<MapObject>(true) != null)
            report.Add(path, "its view has a MapObject, so it needs a size: dataList: { MAP: { Size: 1 1 1 } }");
        // The pattern matches only a view that has NamedPictures with a body, so other views need
        // no picture.
        if (type.prefab.Get<NamedPictures>() is { body: { Sprite: var picture } } && picture == null)
            report.Add(path, $"there is no picture map/{type.prefab.ObjectName}, and its view names no other");
    }

    static void CheckPlaces(ContentReport report, string path, List<DefaultEntity> placed)
    {
        var ids = new Dictionary<ushort, DefaultEntity>();
        var cells = new Dictionary<(int, int), DefaultEntity>();
        foreach (var one in placed)
        {
            // An entity gets at most one finding about its id, and only ids that pass the first
            // two tests are entered for the comparison.
            if (one.id == 0)
                report.Add(path, one, "id", $"'{one.ObjectName}' needs an id");
            else if (one.id > EntityID.MaxLocalID * Usable)
                report.Add(path, one, "id", $"the id {one.id} is close to the last one, {EntityID.MaxLocalID}");
            else if (!ids.TryAdd(one.id, one))
                report.Add(path, one, "id", $"'{ids[one.id].ObjectName}' has the id {one.id} too");

            if (one.type.Entry == null)
                report.Add(path, one, "type", $"'{one.ObjectName}' needs a type");
            else if (Cover(one, cells) is { } problem)
                report.Add(path, one, "type", problem);
        }
    }

    /// <summary>Enters the entity on its cells, and returns what is wrong with them.</summary>
    static string Cover(DefaultEntity one, Dictionary<(int, int), DefaultEntity> cells)
    {
        var type = one.type.Entry;
        // Entities with under set, dynamic ones and those smaller than one cell in X or Z claim no
        // cells, so nothing can clash with them.
        if (one.under != null || type.GetSettings<ComponentMapObjectSettings>() is not { IsDynamic: false }
            || ComponentMapObject.GetBounds(type, one.Transform.Position, one.flipped) is not { Size.X: >= 1, Size.Z: >= 1 } box)
            return null;
        // A size of 3 at 0.5 spans -1 to 2 and passes; a size of 2 at 0.5 starts at -0.5 and is
        // reported.
        if (!Maths.Same(box.Min.xz(), box.Min.Round().xz()))
            return $"'{one.ObjectName}' does not stand on whole cells: odd sizes stand on halves, even ones on whole numbers";
        // The upper edge is left out: a box from -1 to 2 covers the cells -1, 0 and 1, so
        // neighbours may touch.
        for (var x = Maths.ToInt(box.Min.X); x < Maths.ToInt(box.Max.X); x++)
            for (var z = Maths.ToInt(box.Min.Z); z < Maths.ToInt(box.Max.Z); z++)
                if (!cells.TryAdd((x, z), one))
                    return $"'{one.ObjectName}' stands on a cell of '{cells[(x, z)].ObjectName}'";
        return null;
    }
}

namespace Vantor.SDK;

/// <summary>Finds items that would leave their cells and cards empty.</summary>
sealed class ItemCheck : ContentCheck
{
    public override string Rule => "Every item has a picture.";

    public override void Run(ContentReport report)
    {
        foreach (var (path, item) in report.AssetsOf<ItemData>())
            if (item.Icon == null)
                report.Add(path, item, "", $"'{item.ObjectName}' needs a picture: items/{item.ObjectName}.svg, or another that its icon names");
    }
}

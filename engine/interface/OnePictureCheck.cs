namespace Vantor.Engine;

sealed class OnePictureCheck : ContentCheck
{
    public override string Rule => "An object carries one picture or text.";

    public override void Run(ContentReport report) => report.ForEach<UiPainter>((path, painter) =>
    {
        var first = painter.SceneObject.Get<UiPainter>();
        if (first != painter)
            report.Add(path, painter, "", $"'{painter.ObjectName}' has {first!.GetType().Name} and {painter.GetType().Name}, of which only one is seen: give one to a child");
    });
}

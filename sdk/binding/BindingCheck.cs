/*
 * Reports binders without a usable target and keys that lead nowhere, in two passes over the
 * content. The first takes binders and the values they define, the second takes bound values
 * wherever they occur, and both leave the judgement to FindMistake.
 */
namespace Vantor.SDK;

/// <summary>Finds binders that would show nothing. At run time they leave their target as designed.</summary>
sealed class BindingCheck : ContentCheck
{
    public override string Rule => "Every binder has a target, and its key leads from its owner to a bindable value of the type that it draws.";

    public override void Run(ContentReport report)
    {
        report.ForEach<IBinder>((path, binder) =>
        {
            if (binder.Target == null)
                report.Add(path, binder, "target", $"{binder.GetType().Name} has nothing to draw into: name its target");
            if (binder.Target is SceneObject switched && ((SceneComponent)binder).Transform.IsChildOf(switched.Transform))
                report.Add(path, binder, "target", $"{binder.GetType().Name} would switch itself off for good: put it on an object above its target");
            // A mistake is reported at the value if the report knows its line, otherwise at the
            // binder.
            foreach (var value in binder.GetDefinedValues())
                Check(path, (ICheckedBinding)value, report.KnowsLineOf(value) ? value : binder);
        });
        report.ForEach<ICheckedBinding>((path, value) =>
        {
            // An unfilled value is passed over here, whereas the first pass also checks those.
            if (value.IsFilled)
                Check(path, value, value);
        });

        void Check(string path, ICheckedBinding value, object written)
        {
            if (value.FindMistake() is { } mistake)
                report.Add(path, written, "key", mistake);
        }
    }
}

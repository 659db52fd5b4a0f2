namespace Vantor.SDK;

/// <summary>Lets a button open a window.</summary>
[Needs(typeof(Button))]
public class OpensWindow : SceneComponent
{
    [TypeSerialisedFilter(typeof(WindowBase))] public TypeSerialized Window = new();

    [TypeSerialisedFilter(typeof(WindowBase)), Description("opens when the first one refuses; may be left out")]
    public TypeSerialized Otherwise = new();

    protected override void WhenCreated() => SceneObject.Get<Button>().Clicks.Add(Open);

    void Open()
    {
        var window = WindowBase.GetElement(Window);
        if (window != null)
            window._OpenFromUI();
        if ((window == null || !window.IsOpened) && WindowBase.GetElement(Otherwise) is { } other)
            other._OpenFromUI();
    }
}

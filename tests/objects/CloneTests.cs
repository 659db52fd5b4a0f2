namespace Cloverfold.Tests;

public class CloneTests
{
    class State
    {
        public State Next;
        public Binder Owner;
    }

    class Binder : SceneComponent
    {
        public List<State> States = [];
        public Transform Inside, Outside;
        public SceneObject Child;
        public string Seen;

        protected override void WhenCreated() => Seen = $"{States.Count} {Inside.ObjectName}";
    }

    [PlayTest]
    public void A_copy_refers_to_its_own_parts_and_has_all_fields_before_it_is_created()
    {
        var template = SceneObject.MakeAsleep("template");
        var child = SceneObject.MakeAsleep("child");
        child.Transform.Parent = template.Transform;
        var outside = new SceneObject("outside").Transform;
        var binder = template.Add<Binder>();
        State last = new() { Owner = binder }, first = new() { Next = last, Owner = binder };
        (binder.States, binder.Inside, binder.Child, binder.Outside) = ([first, last], child.Transform, child, outside);

        var copy = EngineObject.Clone(binder);

        Assert.Equal("2 child", copy.Seen);
        Assert.Null(binder.Seen);
        Assert.Same(copy, copy.States[0].Owner);
        Assert.Same(copy.States[1], copy.States[0].Next);
        Assert.NotSame(last, copy.States[1]);
        Assert.Same(copy.Transform.Child(0), copy.Inside);
        Assert.Same(copy.Transform.Child(0).SceneObject, copy.Child);
        Assert.Same(outside, copy.Outside);
    }
}

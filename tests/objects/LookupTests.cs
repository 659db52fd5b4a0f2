namespace Cloverfold.Tests;

public class LookupTests
{
    [PlayTest]
    public void Components_are_found_depth_first_and_inactive_trees_only_when_asked()
    {
        var top = new SceneObject("top", typeof(Probe)).Transform;
        Transform Child(string name, Transform parent)
        {
            var child = new SceneObject(name, typeof(Probe)).Transform;
            child.Parent = parent;
            return child;
        }
        var a = Child("a", top);
        Child("deep", a);
        Child("b", top);
        a.SceneObject.SetActive(false);

        static string Names(List<Probe> found) => string.Join(" ", found.ConvertAll(probe => probe.ObjectName));
        Assert.Equal("top b", Names(top.SceneObject.GetAllBelow<Probe>()));
        Assert.Equal("top a deep b", Names(top.SceneObject.GetAllBelow<Probe>(hidden: true)));
        Assert.Equal("deep a top", Names(a.Child(0).SceneObject.GetAllAbove<Probe>(hidden: true)));
        Assert.Equal("top", a.Child(0).SceneObject.GetAbove<Probe>().ObjectName);
        Assert.Equal("b", SceneObject.AtPath("top/b").ObjectName);
        Assert.True(SceneObject.AtPath("top/a/deep") == null);
        Assert.Equal("deep", top.Find("a/deep").ObjectName);

        top.Child(1).MoveToFirst();
        Assert.Equal("top b a deep", Names(SceneObject.All<Probe>(hidden: true)));
    }
}

namespace Cloverfold.Tests;

public class SceneHelperTests
{
    [Theory]
    [InlineData(100, 50, 200, ExRect.ScaleMode.FitInParent, 0, 50, 200, 100)]
    [InlineData(100, 50, 200, ExRect.ScaleMode.Original, 50, 75, 100, 50)]
    [InlineData(100, 50, 150, ExRect.ScaleMode.FitInParentPixelPerfect, 25, 50, 100, 50)]
    [InlineData(100, 100, 50, ExRect.ScaleMode.FitInParentPixelPerfect, 0, 0, 50, 50)]
    public void A_box_fits_into_a_rectangle(float width, float height, float parent, ExRect.ScaleMode mode, float x, float y, float w, float h) =>
        Assert.Equal(new Rect(x, y, w, h), new Rect(0, 0, parent, parent).FitInRect(new(width, height), mode));

    [Fact]
    public void Boxes_that_touch_have_a_flat_overlap()
    {
        var box = new Bounds(default, Vector3.One);
        Assert.Equal(0, box.GetIntersect(new(Vector3.UnitX, Vector3.One)).Value.Size.X);
        Assert.Null(box.GetIntersect(new(Vector3.UnitX * 1.5f, Vector3.One)));
        Assert.True(new Vector3(0.5f, 90, 0).IsInside(box));
    }

    [PlayTest]
    public void Objects_are_found_by_name()
    {
        var root = new SceneObject("Root");
        var panel = new SceneObject("Panel");
        var button = new SceneObject("Button");
        panel.Transform.SetParent(root.Transform, false);
        button.Transform.SetParent(panel.Transform, false);
        Assert.Equal("Root.Panel.Button", button.NameInHierarchy());
        Assert.Null(root.FindChild("Button"));
        Assert.Equal(button, root.FindChildGameObject("Button"));
        panel.SetActive(false);
        Assert.Null(root.FindChildGameObject("Button"));

        button.Add<Obstacle>().Size = new(1, 2, 3);
        Assert.Equal(new Vector3(1, 2, 3), ((Obstacle)panel.AddComponent(button.Get<Obstacle>())).Size);
        Assert.Null(button.Get<Obstacle>().CopyValues(button.Add<HitBox>()));
    }

    [PlayTest]
    public void Objects_keep_the_names_that_designers_gave_them()
    {
        Content.Open("valley.yaml", """
            children:
              Data: { SceneData: { key: valley, serializedData: { guids: !SceneGUIDs { pairs: { Mill/Well: w1 } } } } }
              Mill: { children: { Well: { Obstacle: {} } } }
            """);
        SceneStore.Load("valley");
        Play.Frames(1);
        Assert.Equal("", Content.Told);
        Assert.Equal("w1", SceneGUIDs.Get(SceneObject.First<Obstacle>()));
        Assert.Null(SceneGUIDs.Get(SceneObject.AtPath("Mill")));
        Assert.Null(SceneGUIDs.Get((SceneObject)null));
    }
}

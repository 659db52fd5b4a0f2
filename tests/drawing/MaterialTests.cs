/*
 * Checks which painters a material's values reach and when they split a batch. Stage.Add takes the
 * red value by which Draw reports a painter, so a color factor shows up as a product: 200 at half
 * strength comes back as 100. Painters start with one shared material, then one of them gets a
 * block or a material of its own.
 */
namespace Cloverfold.Tests;

public class MaterialTests
{
    static readonly int color = Material.PropertyId("_Color"), grayscale = Material.PropertyId("_Grayscale");

    [PlayTest]
    public void A_block_changes_one_of_two_painters()
    {
        var stage = new Stage();
        var shared = new Material(Look.Grayscale);
        var (first, second) = (stage.Add(255), stage.Add(200));
        first.SharedMaterial = second.SharedMaterial = shared;
        stage.Draw();
        Assert.Single(stage.Device.Batches);

        second.Block = new MaterialBlock();
        second.Block.Set(grayscale, 0.5f);
        second.Block.Set(color, new Color(1, 1, 1, 0.5f));
        // The block's red is 1, but its alpha of 0.5 also scales red, so 200 becomes 100.
        Assert.Equal([255, 100], stage.Draw());
        Assert.Equal("grayscale", stage.Device.Batches[1].Split(' ')[0]);
        Assert.NotEqual(stage.Device.Batches[0], stage.Device.Batches[1]);
        Assert.Equal((1f, Color.White), (shared.GetFloat(grayscale), shared.Color));
    }

    [PlayTest]
    public void Own_materials_leave_the_shared_one_alone()
    {
        var stage = new Stage();
        var shared = new Material(Look.Sprite);
        var (first, second) = (stage.Add(200), stage.Add(200));
        first.SharedMaterial = second.SharedMaterial = shared;
        // Reading Material gives the painter its own copy, so the change does not reach the second
        // painter, and later changes to the shared material do not reach the first.
        first.Material.Color = new Color(0.5f, 1, 1);
        Assert.Equal([100, 200], stage.Draw());
        second.SharedMaterial.Color = new Color(0, 1, 1);
        Assert.Equal([100, 0], stage.Draw());
        EngineObject.DestroyNow(shared);
        // The painter that still used the destroyed material is no longer drawn.
        Assert.Equal([100], stage.Draw());
    }

    [PlayTest]
    public void Adding_light_needs_no_batch_of_its_own()
    {
        var stage = new Stage();
        stage.Add(1);
        stage.Add(2).SharedMaterial = new Material(Look.Additive);
        stage.Add(3);
        Assert.Equal([1, 2, 3], stage.Draw());
        Assert.Single(stage.Device.Batches);
        // Each sprite has four vertices, so 0, 4 and 8 begin the three sprites. The additive one
        // is marked by alpha 0 in its vertices, which lets it stay in the batch of its neighbors.
        Assert.Equal([255, 0, 255], [stage.Device.Vertices[0].Color.A, stage.Device.Vertices[4].Color.A, stage.Device.Vertices[8].Color.A]);
    }
}

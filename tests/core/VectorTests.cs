namespace Cloverfold.Tests;

public class VectorTests
{
    [Fact]
    public void Footprints_snap_to_cells_or_lines_by_their_size()
    {
        Assert.Equal(new Vector3(2.5f, 0.5f, 3), new Vector3(2.7f, 0, 3.2f).Snap(new(1, 1, 2)));
        Assert.Equal(new Vector3(2.5f, 7, -1.5f), new Vector3(2.2f, 7, -1.1f).Snap(new(2.5f, 1, 3), _y: false));
        Assert.Equal(new Vector3(2, 0, 4), new Vector3(2.5f, 0, 3.5f).Snap(new(2, 2, 4)));
    }

    [Fact]
    public void A_place_on_the_ground_is_saved_without_its_height()
    {
        var saved = JsonObject.FromJson(new Vector3(1.25f, 2, -3).SerializeXZ().ToJson());
        Assert.Equal(new Vector3(1.25f, 0, -3), saved.DeserializeAsVector3());
    }
}

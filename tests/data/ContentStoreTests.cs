namespace Cloverfold.Tests;

public class ContentStoreTests
{
    [PlayTest]
    public async Task What_two_operations_hold_goes_with_the_last()
    {
        Content.Open("Wheat.yaml", "!Crop {}");
        var first = ContentStore.Load<Crop>("Wheat");
        var crop = await first.Task;
        var second = ContentStore.Load<Crop>("Wheat");
        await second.Task;
        first.Release();
        Assert.True(EngineObject.IsAlive(crop));
        second.Release();
        Assert.False(EngineObject.IsAlive(crop));
    }

    [PlayTest]
    public async Task A_load_released_while_awaited_ends_with_nothing()
    {
        Content.Open("Wheat.yaml", "!Crop {}");
        var reference = new ContentReference<Crop>("Wheat");
        var first = reference.Load();
        Assert.Equal(first, reference.Load());
        var awaited = first.Task;
        reference.Release();
        Assert.Null(await awaited);
        Assert.False(reference.IsValid);

        var crop = await reference.Load().Task;
        Assert.Equal("Wheat", crop.ObjectName);
        var late = 0;
        reference.Operation.Completed += _ => late++;
        Assert.Equal(1, late);
        // Nothing but this reference used it.
        reference.Release();
        Assert.True(crop == null);
    }

    [PlayTest]
    public async Task Remote_content_is_downloaded_once_and_fails_while_the_server_is_gone()
    {
        Content.Open("catalogue.yaml", "!ContentCatalogue\nremote: [ far ]\nlabels: { all: [ far/*, near ] }\naddresses: { old: near }",
            "far/a.yaml", "!Crop { id: 1 }", "far/b.yaml", "!Crop { id: 2 }", "near.yaml", "!Crop { id: 3 }");
        Assert.Equal(["far/a", "far/b", "near"], Names(await ContentStore.Locations(new object[] { new ContentLabel("all"), "old" }).Task));
        ContentStore.IsServerReachable = false;
        Assert.Equal(3, (await ContentStore.Load<Crop>("old").Task).id);
        var failed = ContentStore.Download("all");
        Assert.Null(await failed.Task);
        Assert.Equal((ContentStatus.Failed, "The content server cannot be reached."), (failed.Status, failed.Error.Message));

        ContentStore.IsServerReachable = true;
        Assert.Equal(30, await ContentStore.Size("all").Task);
        Assert.Equal(true, await ContentStore.Download("all").Task);
        Assert.Equal(0, await ContentStore.Size("all").Task);
        ContentStore.IsServerReachable = false;
        var ids = 0;
        await ContentStore.LoadAll<Crop>("all", crop => ids += crop.id).Task;
        Assert.Equal(6, ids);
        Assert.True(await ContentStore.ClearCache("all").Task);
        Assert.Equal(ContentStatus.Failed, await StatusOf(ContentStore.Size("all")));
    }

    static async Task<ContentStatus> StatusOf(ContentOperation operation)
    {
        await operation.Task;
        return operation.Status;
    }

    static List<string> Names(IList<ContentLocation> locations) => [.. System.Linq.Enumerable.Select(locations, location => location.PrimaryKey)];
}

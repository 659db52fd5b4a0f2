/*
 * Reports a page with a saved condition when an earlier such page of the same event has its guid,
 * because the event stores page states by guid.
 */
namespace Vantor.SDK;

/// <summary>Finds events whose state would be lost for lack of an id.</summary>
sealed class EventCheck : ContentCheck
{
    public override string Rule => "Every page of an event that saves its condition has an id of its own.";

    public override void Run(ContentReport report) => report.ForEach<Event>((path, written) =>
    {
        var ids = new HashSet<string>();
        // Pages whose condition saves nothing are passed over before their guid is noted.
        foreach (var page in written.Pages)
            if (page.Conditions is ISerializable<JsonObject> && !ids.Add(page.GUID))
                report.Add(path, page, "guid", "this page's condition is saved, so the page needs a guid that no other page of the event has");
    });
}

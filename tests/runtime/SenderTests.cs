/*
 * Checks how a sender gets its tags, how tags are compared and how they choose the handler of a
 * request. The first test writes yaml for SenderBuilder and RequestHandlerFilters, builds senders
 * from a camera and from a text, and sends a Wish from each. The second works on tags and filters
 * directly, without content files. Kinds reduces a sender to the names of its SenderEnumTags, in
 * order.
 */
using MatchType = Vantor.SDK.MatchType;

namespace Cloverfold.Tests;

public class SenderTests
{
    public class Wish : Request<Wish>;

    public class Baker : IRequestHandler<Wish>
    {
        public bool CanTakeRequest(Wish _request) => true;

        /// <summary>
        /// Completes the request before returning, so a test can look at the result right after
        /// sending.
        /// </summary>
        public Task TakeRequest(Wish _request)
        {
            _request.Complete(RequestResult.Success);
            return Task.CompletedTask;
        }
    }

    /// <summary>
    /// Differs from Baker only in its class, and is never registered, so it can serve only through
    /// the filter in the yaml.
    /// </summary>
    public class Miller : Baker;

    static List<string> Kinds(ISender sender)
    {
        var kinds = new List<string>();
        foreach (var tag in sender.FindTags<SenderEnumTag>())
            kinds.Add(tag.Tag.Value);
        return kinds;
    }

    [PlayTest]
    public void Designers_decide_what_is_known_of_a_sender_and_who_serves_it()
    {
        // Processors run in the order of the list. The first needs the Entity tag, which the
        // second adds only later, so TooEarly never appears; the third finds Entity and adds
        // Event.
        Content.Open("SenderBuilder.yaml", """
            !SenderBuilder
            Data:
              items:
                - Processor: !FilteredSenderTags { Filter: !SenderTagsFilter { Tags: [!SenderEnumTag { Tag: Entity }] }, Tags: { tags: [!SenderEnumTag { Tag: TooEarly }] } }
                - Processor: !SenderProcessorFromType { BaseType: Camera, Tags: { tags: [!SenderEnumTag { Tag: Entity }] } }
                - Processor: !FilteredSenderTags { Filter: !SenderTagsFilter { Tags: [!SenderEnumTag { Tag: Entity }] }, Tags: { tags: [!SenderEnumTag { Tag: Event }] } }
                - Processor: !SenderProcessorViewObject
            """, "RequestHandlerFilters.yaml", """
            !RequestHandlerFilters
            Data:
              Filters: [{ HandleType: SenderTests.Miller, Priority: High, SenderFilter: !SenderTagsFilter { Tags: [!SenderEnumTag { Tag: Entity }] } }]
            """);
        // Both assets are loaded here so that a mistake in the yaml shows in the check below,
        // before anything relies on them.
        _ = SenderBuilder.Instance;
        _ = RequestHandlerFilters.Instance;
        Assert.Equal("", Content.Told);

        var camera = new SceneObject("camera").Add<Camera>();
        var sender = SenderBuilder.Create(camera, new SenderEnumTag(SenderEnum.UI));
        Assert.Equal(["UI", "Entity", "Event"], Kinds(sender));
        Assert.Same(camera.SceneObject, sender.FindViewObject());
        // A text is no Camera, so no processor adds an Entity tag, and the two equal UI tags
        // become one.
        Assert.Equal(["UI"], Kinds(SenderBuilder.Create("a text", new SenderEnumTag(SenderEnum.UI), new SenderEnumTag(new("UI")))));
        Assert.Same(sender, SenderBuilder.Create(sender).FindTag<SourceObjectTag>().SourceObject);

        RequestManager.RegisterHandler(new Baker());
        var wish = new Wish();
        // The camera is turned into a sender with the Entity tag, so the filter puts Miller before
        // the registered Baker. The text gets no such tag and goes to Baker.
        RequestManager.SendRequest(wish, camera);
        Assert.IsType<Miller>(wish.Handler);
        wish = new Wish();
        RequestManager.SendRequest(wish, "a text");
        Assert.IsType<Baker>(wish.Handler);
        Assert.True(wish.IsSuccess);
    }

    [Fact]
    public void Tags_are_equal_by_class_and_key()
    {
        SenderEnumTag ui = new(SenderEnum.UI), quest = new(SenderEnum.Event);
        ISender sender = new Sender([ui, quest, new SenderEnumTag(SenderEnum.UI)]);
        // Both UI tags go, as they are equal, and the count of 3 shows that the sender itself is
        // unchanged and keeps duplicates.
        Assert.Equal(["Event"], Kinds(sender.WithoutTags(ui)));
        Assert.Equal(3, Kinds(sender).Count);
        // The object held by a SourceObjectTag does not count in the comparison, so two such tags
        // are equal whatever they hold.
        Assert.Equal(new SourceObjectTag("a"), new SourceObjectTag("b"));
        Assert.False(sender.IsMatch(new SourceObjectTag("a")));
        // With no tags to look for, All is true and Any is false. The empty filter list below
        // follows the same rule.
        Assert.True(sender.IsMatch([], MatchType.All));
        Assert.False(sender.IsMatch([], MatchType.Any));
        Assert.False(sender.IsMatch([ui, new PreferredHandlerTag(typeof(Camera))], MatchType.All));
        Assert.True(sender.IsMatch([new PreferredHandlerTag(typeof(Camera)), ui], MatchType.Any));

        // The sender passes the first filter and fails the second, so together they give false for
        // All and true for Any.
        ISenderFilter known = new SenderTagsFilter { Tags = [ui] }, unknown = new SenderTagsFilter { Tags = [new SourceObjectTag("a")] };
        foreach (var (type, mixed, empty) in new[] { (MatchType.All, false, true), (MatchType.Any, true, false) })
            Assert.Equal((mixed, empty), (Passes(type, known, unknown), Passes(type)));

        bool Passes(MatchType type, params ISenderFilter[] filters) => new CompositeSenderFilter { ComparisonType = type, Filters = filters }.IsMatch(sender);
    }
}

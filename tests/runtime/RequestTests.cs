/*
 * Checks how RequestManager picks a handler for a request and how the request ends and tells its
 * observers. Ask and Quiet are the requests, and the subclasses of Taker are handlers whose
 * answers and work each test sets through fields. TakerOf sends a fresh Ask and names the class
 * that took it, so a test can change a priority or filter and ask again. The handlers and filters
 * are registered globally, so within a test each step builds on those before it.
 */
namespace Cloverfold.Tests;

public class RequestTests
{
    class Ask : Request<Ask>
    {
        public RequestResult Forced;
        public void Progress() => Next();
        /// <summary>
        /// Lets a test replace the result given to Complete; None leaves it as it is.
        /// </summary>
        protected override void OnCompleted(ref RequestResult _result) => _result = Forced == RequestResult.None ? _result : Forced;
    }

    class Quiet : Request<Quiet>
    {
        /// <summary>
        /// Stops the log entry about a missing handler; the result is Unhandled all the same.
        /// </summary>
        protected override bool AllowNoHandlers => true;
    }

    class Taker : IRequestHandler<Ask>, IRegistrable
    {
        public bool Can = true;
        public Delay.Priority Registered, Handled;
        /// <summary>
        /// By default the work ends at once without completing the request, which leaves it in the
        /// Running state.
        /// </summary>
        public Func<Ask, Task> Work = _ => Task.CompletedTask;

        public bool CanTakeRequest(Ask _request) => Can;
        public Task TakeRequest(Ask _request) => Work(_request);
        public Delay.Priority GetHandlePriority(Ask _request) => Handled;
        public Delay.Priority GetRegisterPriority => Registered;
    }

    class First : Taker;
    class Second : Taker;
    class Third : Taker;
    /// <summary>
    /// Not passed to Register by any test; only a filter names it.
    /// </summary>
    class Unregistered : Taker;

    /// <summary>Returns the name of the handler that takes a new request whose sender has these tags.</summary>
    static string TakerOf(params ISenderTag[] tags)
    {
        var request = new Ask();
        RequestManager.SendRequest(request, new Sender(tags));
        return request.Handler?.GetType().Name;
    }

    /// <summary>
    /// The filter is in force as soon as this returns. A null type, sender or handler filter leaves
    /// that side unrestricted.
    /// </summary>
    static RequestHandlerFilter Filter(Delay.Priority priority, Type type = null, ISenderFilter sender = null, IRequestHandlerFilter handler = null)
    {
        var filter = new RequestHandlerFilter { HandleType = new(type), Priority = priority, SenderFilter = sender, HandlerFilter = handler };
        filter.Register();
        return filter;
    }

    static void Register(params Taker[] handlers)
    {
        foreach (var handler in handlers)
            ((IRegistrable)handler).Register();
    }

    [PlayTest]
    public void The_highest_handle_priority_takes_the_request_then_the_first_in_line()
    {
        First first = new();
        Second second = new();
        Third third = new();
        // First is passed twice, but the count of 3 below shows that registering a handler again
        // adds nothing.
        Register(first, second, third, first);
        Assert.Equal(3, RequestHandlerCollection.GetAllHandlers().FindAll(static handler => handler is Taker).Count);
        Assert.Equal("First", TakerOf());

        second.Handled = Delay.Priority.High;
        Assert.Equal("Second", TakerOf());
        (first.Handled, second.Handled, third.Handled) = (Delay.Priority.Low, Delay.Priority.Normal, Delay.Priority.Normal);
        // Second and Third tie at Normal, above First, so the one registered earlier wins. Once it
        // declines through CanTakeRequest, Third is next.
        Assert.Equal("Second", TakerOf());
        second.Can = false;
        Assert.Equal("Third", TakerOf());

        // The priority of registration counts only among equal handle priorities.
        (first.Handled, second.Can) = (Delay.Priority.Normal, true);
        // Third leaves and registers again, so that its new registration priority decides its
        // place in line.
        RequestManager.UnregisterHandler(third);
        third.Registered = Delay.Priority.High;
        Register(third);
        Assert.Equal("Third", TakerOf());
        first.Handled = Delay.Priority.High;
        Assert.Equal("First", TakerOf());
    }

    [PlayTest]
    public void Filters_move_handlers_ahead_for_the_requests_that_match()
    {
        SenderEnumTag ui = new(SenderEnum.UI), quest = new(SenderEnum.Event);
        // Made before any handler exists, as settings are.
        var forInterface = Filter(Delay.Priority.High, typeof(Second), new SenderTagsFilter { Tags = [ui] });
        Register(new First(), new Second(), new Third());
        Assert.Equal("First", TakerOf());
        Assert.Equal("Second", TakerOf(ui));

        // Both filters match the request, and Maximum goes before the High that favours Second.
        // The handler comes from the tag that the sender carries, as the filter itself names no
        // class.
        var preferred = Filter(Delay.Priority.Maximum, handler: new PreferredHandlerTagFilter());
        Assert.Equal("Third", TakerOf(ui, new PreferredHandlerTag(typeof(Third))));
        preferred.Unregister();

        // At equal priority a filter that names a class goes before one that does not, whatever came first.
        forInterface.Unregister();
        Filter(Delay.Priority.Normal);
        Assert.Equal("First", TakerOf());
        Filter(Delay.Priority.Normal, typeof(Third));
        Assert.Equal("Third", TakerOf());

        // The filter alone is enough to bring in a handler of a class that was never registered.
        // The count below stays at 3, so it does not join the registered handlers.
        Filter(Delay.Priority.High, typeof(Unregistered), new SenderTagsFilter { Tags = [quest] });
        Assert.Equal("Unregistered", TakerOf(quest));
        Assert.Equal(3, RequestHandlerCollection.GetAllHandlers().FindAll(static handler => handler is Taker).Count);
    }

    [PlayTest]
    public async Task A_request_ends_once_and_tells_its_observers_in_order()
    {
        var told = new List<string>();
        var request = new Ask { Forced = RequestResult.Failure };
        Register(new First());
        // This observer throws, and those added after it must still be told.
        request.OnComplete(_ => throw new InvalidOperationException("broken"));
        request.OnComplete(ended => told.Add("one " + ended.Result));
        request.Subscribe(next => told.Add("progress"), _ => told.Add("two"));
        // Disposing the subscription at once means that "gone" must not appear in the list.
        request.OnComplete(_ => told.Add("gone")).Dispose();

        // The handler's work is over, so this task is done, but the request still runs. Sending it
        // again gives a task that waits for the end.
        var sent = RequestManager.SendRequest(request, new Sender());
        Assert.True(sent.IsCompletedSuccessfully);
        Assert.Equal(RequestState.Running, request.State);
        var again = RequestManager.SendRequest(request, new Sender());
        Assert.False(again.IsCompleted);

        request.Progress();
        // The exception of the broken observer reaches the caller of Complete, yet the request has
        // ended. Its result is the forced Failure, and the second Complete changes nothing.
        Assert.Throws<InvalidOperationException>(() => request.Complete(RequestResult.Success));
        request.Complete(RequestResult.Error);
        Assert.Same(request, await again);
        // An observer that comes after the end is called at once with the final result.
        RequestUtilities.OnComplete(request, result => told.Add("late " + result));
        Assert.Equal(["progress", "one Failure", "two", "late Failure"], told);
    }

    [PlayTest]
    public async Task Faults_end_a_request_as_error_and_never_fail_the_sender()
    {
        var log = new List<string>();
        EngineLog.Written += (text, _, _) => log.Add(text);

        Assert.Equal(RequestResult.Unhandled, (await RequestManager.SendRequest(new Ask(), new Sender())).Result);
        Assert.Equal($"Request {typeof(Ask).FullName} expected a handler, but none found.", Assert.Single(log));
        Assert.Equal(RequestResult.Unhandled, (await RequestManager.SendRequest(new Quiet(), new Sender())).Result);
        Assert.Single(log);

        // The yield makes the exception come after TakeRequest has returned its task, and the two
        // frames let that work go on. The sender gets the result Error, not an exception.
        Register(new First { Work = async _ => { await Task.Yield(); throw new InvalidOperationException("late"); } });
        var failing = RequestManager.SendRequest(new Ask(), new Sender());
        Play.Frames(2);
        Assert.Equal(RequestResult.Error, (await failing).Result);
        Assert.Equal(RequestResult.Error, (await RequestManager.SendRequest(new Ask(), (ISender)null)).Result);

        // An aborted request notifies its observers, including those that subscribe later.
        var dropped = new Ask();
        // First would fail the request by itself, so a handler of higher priority takes it and
        // leaves it running until Dispose.
        RequestManager.RegisterHandler(new Second { Handled = Delay.Priority.High });
        _ = RequestManager.SendRequest(dropped, new Sender());
        dropped.Dispose();
        await dropped.AwaitComplete();
        Assert.Equal(RequestResult.Error, dropped.Result);
    }

    [PlayTest]
    public void Requests_of_a_handler_carry_the_tags_of_their_parent()
    {
        SenderEnumTag ui = new(SenderEnum.UI), quest = new(SenderEnum.Event);
        var parent = new Ask();
        parent.Init(new Sender([ui]));
        IRequest child = new Quiet();
        child.Init(parent);
        // The tags change after the child was given its parent, and the child must see the change,
        // so it cannot rely on tags read at Init. The parent's own Sender keeps the ui tag.
        parent.WithTags(quest).WithoutTags(new SenderEnumTag(new("UI")));

        Assert.Equal([quest], child.GetTags());
        Assert.True(parent.Sender.IsMatch(ui));
        Assert.Same(parent, child.FindParentRequest<Ask>());
        // The search goes up to parents only, so the parent does not find its child.
        Assert.Null(parent.FindParentRequest<Quiet>());

        // A request that is sent through its interface still finds the handlers of its class.
        Register(new First());
        IRequest unknown = new Ask();
        RequestManager.SendRequest(unknown, parent);
        Assert.IsType<First>(unknown.Handler);
    }
}

namespace Cloverfold.Tests;

public class WindowTests
{
    static readonly List<string> log = [];

    public abstract class Logged : WindowBase
    {
        public Action Woken, Opening, Closing;

        protected override void WhenEnabled() => Woken?.Invoke();

        public override void OnOpen()
        {
            log.Add($"{GetType().Name} opens");
            Opening?.Invoke();
        }

        public override void OnClose()
        {
            log.Add($"{GetType().Name} closes");
            Closing?.Invoke();
        }
    }

    public class InnWindow : Logged;
    public class BarnWindow : Logged;
    public class OverWindow : Logged;
    public class AsideWindow : Logged;

    /// <summary>Makes an interface with these four windows, the first three animated.</summary>
    static GUIManager Start()
    {
        StartServices();
        Content.Open("interface/motion/window.yaml", """
            !AnimController
            Show: { scale: 0 > 1@0.2 }
            Hide: { scale: 1 > 0@0.2, end: AnimatorFinish }
            """, "ui.yaml", """
            GUIManager: {}
            children:
              InnWindow: { InnWindow: { closeButton: InnWindow/Close }, Animator: { Controller: window }, children: { Close: { Button: {} } } }
              BarnWindow: { BarnWindow: { closeButton: BarnWindow/Close }, Animator: { Controller: window }, children: { Close: { ClosesWindow: {} } } }
              OverWindow: { OverWindow: { settings: Popup }, Animator: { Controller: window } }
              AsideWindow: { AsideWindow: { settings: "NoCloseallOnOpen, Secondary" } }
            """);
        AssetStore.Load<SceneObject>("ui").Clone(null);
        Assert.Empty(Content.Problems);
        Play.Wait(0.2f);
        WindowBase.OnOpened += window => log.Add($"{window.GetType().Name} is open");
        WindowBase.OnClosed += window => log.Add($"{window.GetType().Name} is closed");
        return GUIManager.Instance;
    }

    static T Get<T>() where T : WindowBase => WindowBase.GetElement<T>();

    [PlayTest]
    public void An_exclusive_window_closes_the_others_first()
    {
        var manager = Start();
        Assert.All(WindowBase.ExistingOrdered, window => Assert.False(window.SceneObject.ActiveSelf));

        WindowBase.Open<InnWindow>();
        WindowBase.Open<OverWindow>();
        Assert.False(Get<OverWindow>().Open());
        WindowBase.Open<BarnWindow>();
        manager.CloseAllWindows(false);
        Assert.Equal(["InnWindow opens", "InnWindow is open", "OverWindow opens", "OverWindow is open", "InnWindow closes", "InnWindow is closed", "BarnWindow opens", "BarnWindow is open",
            "BarnWindow closes", "BarnWindow is closed"], log);
        Assert.Equal([Get<OverWindow>()], WindowBase.Opened);
    }

    [PlayTest]
    public void A_close_button_lets_the_window_fade_also_when_the_button_closes_windows_by_itself()
    {
        Start();
        foreach (var window in new WindowBase[] { Get<InnWindow>(), Get<BarnWindow>() })
        {
            window.Open();
            Play.Wait(0.3f);
            window.SceneObject.GetBelow<Button>().Clicks.Invoke();
            Assert.Equal((false, true), (window.IsOpened, window.SceneObject.ActiveSelf));
            Play.Wait(0.3f);
            Assert.False(window.SceneObject.ActiveSelf);
        }
    }

    [PlayTest]
    public void A_window_turns_round_when_it_is_reopened_half_way()
    {
        Start();
        var mill = WindowBase.Open<InnWindow>();
        Play.Wait(0.15f);
        var scale = mill.Transform.LocalScale.X;
        mill.Close();
        Play.Frames(1);
        Assert.InRange(mill.Transform.LocalScale.X, 0.3f, scale);
        mill.Open();
        Play.Wait(0.5f);
        Assert.True(mill.IsOpened && mill.SceneObject.ActiveSelf);
        Assert.Equal(1, mill.Transform.LocalScale.X);

        // A window that is closed before it was ever drawn must not stay active and block the pointer.
        mill.CloseNow();
        mill.Open();
        mill.Close();
        Assert.True(mill.SceneObject.ActiveSelf);
        Play.Frames(3);
        Assert.False(mill.SceneObject.ActiveSelf);
    }

    [PlayTest]
    [InlineData("InnWindow", "", true)]
    [InlineData("InnWindow AsideWindow", "InnWindow", true)]
    [InlineData("InnWindow OverWindow", "InnWindow OverWindow", true)]
    [InlineData("AsideWindow", "AsideWindow", false)]
    public void The_back_key_closes_what_lies_on_top(string open, string left, bool wasAnyOpen)
    {
        Start();
        var told = new List<bool>();
        GUIManager.OnReturn += told.Add;
        foreach (var name in open.Split(' '))
            WindowBase.ExistingOrdered.Find(window => window.ObjectName == name).Open();
        Play.Press(Key.Escape);
        Assert.Equal(left, string.Join(' ', WindowBase.Opened.ConvertAll(window => window.ObjectName)));
        Assert.Equal([wasAnyOpen], told);

        GameCamera.Block(this, GameCamera.Restrictions.UI);
        Play.Press(Key.Escape);
        Assert.Single(told);
    }

    [PlayTest]
    public void Windows_open_and_close_from_inside_each_others_events()
    {
        Start();
        Logged mill = Get<InnWindow>(), barn = Get<BarnWindow>(), aside = Get<AsideWindow>();

        // Closing one window opens the other, and the other way round.
        mill.Closing = () => aside.Open();
        barn.Opening = () => barn.Close();
        mill.Open();
        barn.Open();
        Assert.Equal([aside], WindowBase.Opened);

        // The window is reopened from its own closing handler.
        aside.Closing = () =>
        {
            aside.Closing = null;
            aside.Open();
        };
        aside.Close();
        Assert.True(aside.IsOpened && aside.SceneObject.ActiveSelf);
        aside.Close();

        // The window closes itself while it is being activated.
        aside.Woken = () => aside.Close();
        Assert.False(aside.Open());
        Assert.False(aside.IsOpened || aside.SceneObject.ActiveSelf);
        Play.Wait(0.5f);
        Assert.False(mill.SceneObject.ActiveSelf || barn.SceneObject.ActiveSelf);
    }

    [PlayTest]
    public void Queued_windows_come_one_after_the_other()
    {
        Start();
        WindowBase.Open<AsideWindow>();
        Get<InnWindow>().OpenWindowQueued();
        Get<BarnWindow>().OpenWindowQueued(Delay.Priority.High);
        Play.Wait(0.3f);
        Assert.True(Get<BarnWindow>().IsOpened);
        Assert.True(GUIManager.IsWindowQueued(typeof(InnWindow)));

        // A destroyed window does not block the queue.
        EngineObject.Destroy(Get<BarnWindow>().SceneObject);
        Play.Wait(0.3f);
        Assert.Equal([Get<InnWindow>()], WindowBase.Opened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_queued_window_waits_until_the_hand_that_has_dragged_something_rests()
    {
        World.Open();
        AssetStore.Load<SceneObject>("interface/root").Clone(null);
        World.Put(0.5f, 0.5f, new(1, 1, 1));
        Play.Wait(0.3f);
        Play.Press(World.OnScreen(new(0.5f, 0.2f, 0.5f)));
        Play.Wait(1);
        Assert.NotNull(Map.DraggedObject);
        Messages.ShowDialogQueued("Rain", _ => { }, "It rains.", "");
        Play.Wait(0.5f);
        Assert.Empty(WindowBase.Opened);
        Play.Release();
        Play.Wait(0.7f);
        Assert.Empty(WindowBase.Opened);
        Play.Wait(0.6f);
        Assert.Single(WindowBase.Opened);
    }

    [PlayTest]
    public async Task Waiting_for_a_closing_ends_with_it()
    {
        Start();
        var mill = WindowBase.Open<InnWindow>();
        Task first = mill.AwaitClose(), second = mill.AwaitClose();
        Assert.False(first.IsCompleted);
        mill.Close();
        await first;
        await second;
        await mill.AwaitClose();
    }
}

namespace Vantor.SDK;

/// <summary>Shows a countdown that goes away when its timer has finished.</summary>
public class BubbleFactoryTimer : BubbleFactory
{
    [Description("without it, the standard text bubble")]
    public BubbleText Bubble;

    public GraphValue<ITimer> Timer = new();

    public override BubbleHandle Create(BubbleGroup group) => Timer.Value is not { IsActive: true } timer ? null
        : new Handle(group.AddPrefab(Bubble != null ? Bubble : Bubbles.GetPrefab<BubbleText>()), timer);

    public class Handle : BubbleHandle
    {
        public Handle(BubbleText bubble, ITimer timer) : base(bubble.Owner)
        {
            (Bubble, Timer) = (bubble, timer);
            Clocks.OnTick += OnTick;
            OnTick();
        }

        public BubbleText Bubble { get; }
        public ITimer Timer { get; }

        public void OnTick()
        {
            if (Bubble != null)
                Bubble.Set(Language.SecToTime(Timer.TimeLeft));
            if (Bubble == null || Timer.IsFinished)
                Dispose();
        }

        public override void Dispose()
        {
            base.Dispose();
            Clocks.OnTick -= OnTick;
        }
    }
}

namespace Vantor.SDK;

/// <summary>Shows another factory's bubble while a variable is true. Once the bubble has gone, it does not come back.</summary>
public class BubbleFactoryCondition : BubbleFactory
{
    public BubbleFactory SubFactory;
    public GraphValue<bool> IsVisible = new();

    public override BubbleHandle Create(BubbleGroup group) => new Handle(group, SubFactory, IsVisible);

    public class Handle : BubbleHandle
    {
        BubbleHandle handle;

        public Handle(BubbleGroup group, BubbleFactory prefab, GraphValue<bool> isVisible) : base(group)
        {
            (Prefab, IsVisible) = (prefab, isVisible);
            Clocks.OnTick += CheckVariable;
            CheckVariable();
        }

        public BubbleFactory Prefab { get; }
        public GraphValue<bool> IsVisible { get; }
        public bool IsVisibleNow => handle != null;

        public void CheckVariable()
        {
            if (Group == null)
                Dispose();
            else
                SetVisible(IsVisible.Value);
        }

        public void SetVisible(bool visible)
        {
            if (visible == IsVisibleNow)
                return;
            var hidden = handle;
            handle = visible ? Prefab.Create(Group) : null;
            hidden?.Dispose();
        }

        public override void Dispose()
        {
            SetVisible(false);
            base.Dispose();
            Clocks.OnTick -= CheckVariable;
        }
    }
}

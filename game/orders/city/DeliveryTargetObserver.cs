using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Follows the order that a building has for some of its targets. It listens to static events until it is disposed.</summary>
public sealed class DeliveryTargetObserver : INotifyPropertyChanged, IDisposable
{
    readonly IHaveDeliveryTarget owner;
    readonly string[] targetTags;

    DeliveryTarget target;
    QuestInfo quest;
    DeliveryTargetState state;

    public DeliveryTargetObserver(IHaveDeliveryTarget owner, string[] targetTags)
    {
        if (owner == null || targetTags.Length == 0)
            return;
        (this.owner, this.targetTags) = (owner, targetTags);
        QuestInfo.OnStateChange += OnQuestStateChange;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        DeliveryController.OnGenerate += OnGenerateTask;
        DeliveryController.OnDropRequest += OnDropRequest;
        OnGenerateTask(owner);
    }

    public event PropertyChangedEventHandler PropertyChanged;

    public DeliveryTarget Target { get => target; private set => Set(ref target, value, nameof(Target)); }
    public QuestInfo Quest { get => quest; private set => Set(ref quest, value, nameof(Quest)); }
    public DeliveryTargetState State { get => state; private set => Set(ref state, value, nameof(State)); }

    public static bool IsQuestReady(QuestInfo quest) => quest.Tasks.TrueForAll(static task => task.Count <= PlayerItems.Current.ItemCount(task.id));

    public static DeliveryTargetState ConvertQuestState(QuestInfo quest, bool ready) => quest?.State switch
    {
        QuestState.None when quest.time > Clocks.time => DeliveryTargetState.None,
        QuestState.Pending => DeliveryTargetState.Pending,
        QuestState.Active => ready ? DeliveryTargetState.Ready : DeliveryTargetState.Active,
        QuestState.Complete => DeliveryTargetState.Complete,
        _ => DeliveryTargetState.NoQuest,
    };

    /// <summary>Looks again whether the wait of a dropped order is over.</summary>
    public void CheckQuestTime() => OnQuestStateChange(quest);

    public void SetReady(bool ready)
    {
        if (quest?.State == QuestState.Active)
            State = ConvertQuestState(quest, ready);
    }

    public void Dispose()
    {
        (target, quest) = (null, null);
        QuestInfo.OnStateChange -= OnQuestStateChange;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        DeliveryController.OnGenerate -= OnGenerateTask;
        DeliveryController.OnDropRequest -= OnDropRequest;
    }

    /// <summary>The first order of its targets that is handed in wins, and otherwise the last one.</summary>
    void OnGenerateTask(object entity)
    {
        if (!ReferenceEquals(entity, owner))
            return;
        var own = new List<QuestInfo>(owner.GetTasks()).FindAll(request => owner.TargetOf(request) is { } to && Array.IndexOf(targetTags, to.Name.Tag) >= 0);
        Quest = own.Find(EntityDelivery.IsHandedIn) ?? (own.Count > 0 ? own[^1] : null);
        Target = owner.TargetOf(quest);
        State = ConvertQuestState(quest, quest != null && IsQuestReady(quest));
    }

    void OnQuestStateChange(QuestInfo changed)
    {
        if (quest != null && changed == quest)
            State = ConvertQuestState(quest, state == DeliveryTargetState.Ready);
    }

    void OnDropRequest(EntityDelivery building, QuestInfo dropped) => OnQuestStateChange(dropped);

    void OnItemsUpdate(int itemId, double count, SceneObject source)
    {
        if (quest != null && quest.Tasks.Exists(task => task.id == itemId))
            SetReady(IsQuestReady(quest));
    }

    void Set<T>(ref T field, T value, string name)
    {
        if (Equality.AreEqual(field, value))
            return;
        field = value;
        PropertyChanged?.Invoke(this, new(name));
    }
}

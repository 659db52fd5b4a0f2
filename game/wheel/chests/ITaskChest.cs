namespace Vantor.Game;

/// <summary>Something on the map that stands for one order and follows its state.</summary>
public interface ITaskChest
{
    void Init(QuestInfo task, Action<QuestInfo> onTap);

    /// <summary>While it is set, the view ignores changes of its order.</summary>
    bool Lock { get; set; }

    void Hide(bool force);
    void Show(bool force);
}

namespace Vantor.SDK;

public static partial class GUIController
{
    public static event Action CallCloseHint;
    public static event Action<int> CallBank;
    public static event Action<PlayerItems.Storage, List<IItem>, SceneObject, Action<PlayerItems.Storage, SceneObject>> OnStorageUpgradeRequested;
    public static event Action<Action> OnShowConsumingEntitiesRequested;
    public static event Action<object[]> OnUITutorialRequest;
    public static event Action<bool> OnUITutorialCloseRequest;
    public static event Action<object> OnUITutorialNext;
    public static event Action CallSocialConnect, CallFriends;
    public static event Action<object, bool> CallProgress;
    public static event Action<object, long, int, string, Action, Func<double>, Func<long>> CallProgressFull;
    public static event Action<object[], bool> CallProgressForFeed;
    public static event Action<object[], WindowSettings, bool> CallProgressForFeedCustom;
    public static event Action<object> CallProgressBonusEffect, CallShop;
    public static event Action<Func<Task>, Action, Action> CallAwait;

    /// <summary>The object for which the tutorial interface is currently shown.</summary>
    public static object TutorialHostObject { get; private set; }

    public static void CloseHint() => CallCloseHint?.Invoke();

    /// <param name="id">The tab to open.</param>
    public static void ShowBank(int id) => CallBank?.Invoke(id);

    /// <summary>Offers a larger storage.</summary>
    /// <param name="_adItems">What a video may be watched for.</param>
    public static void StorageUpgradeRequested(PlayerItems.Storage _storage, List<IItem> _adItems, SceneObject _targetStorageObject,
        Action<PlayerItems.Storage, SceneObject> _extendStorage) =>
        OnStorageUpgradeRequested?.Invoke(_storage, _adItems, _targetStorageObject, _extendStorage);

    /// <summary>Shows what consumes something.</summary>
    public static void ShowConsumingEntities(Action _accept) => OnShowConsumingEntitiesRequested.Execute(_accept);

    public static void ShowTutorial(object[] data, object host)
    {
        TutorialHostObject = host;
        OnUITutorialRequest?.Invoke(data);
    }

    public static void CloseTutorial() => OnUITutorialCloseRequest?.Invoke(true);

    /// <summary>The player has done what the tutorial asked for.</summary>
    public static void UITutorialNext()
    {
        var host = TutorialHostObject;
        // This is cleared first, because the next step may be shown at once and set its own host.
        TutorialHostObject = null;
        OnUITutorialNext?.Invoke(host);
    }

    public static void ShowSocialConnect() => CallSocialConnect?.Invoke();

    public static void ShowFriends() => CallFriends?.Invoke();

    public static void ShowProgress(object entityRepairable, bool b) => CallProgress?.Invoke(entityRepairable, b);

    /// <param name="_finishTime">The second of the clock at which it ends.</param>
    /// <param name="_length">The total duration in seconds.</param>
    public static void ShowProgress(object _entity, long _finishTime, int _length, string _name, Action _onSpeedUp, Func<double> _speedupPrice,
        Func<long> _onDoubleTapSpeedup) =>
        CallProgressFull?.Invoke(_entity, _finishTime, _length, _name, _onSpeedUp, _speedupPrice, _onDoubleTapSpeedup);

    public static void ShowProgress(object[] _jobs, bool _autoMainTarget) => CallProgressForFeed?.Invoke(_jobs, _autoMainTarget);

    public static void ShowProgress(object[] _jobs, WindowSettings _settings, bool _autoMainTarget) =>
        CallProgressForFeedCustom?.Invoke(_jobs, _settings, _autoMainTarget);

    /// <summary>Plays the bonus effect on the progress display of an entity.</summary>
    public static void ShowProgressBonusEffect(object entityBase) => CallProgressBonusEffect?.Invoke(entityBase);

    public static void ShowShop(object data) => CallShop?.Invoke(data);

    /// <summary>
    /// Covers the screen while a task runs. Without a handler it just runs the task. A failed task does not count as complete.
    /// </summary>
    public static async void ShowAwaitUI(Func<Task> activeTask, Action callbackComplete, Action callbackCancel)
    {
        if (CallAwait != null)
        {
            CallAwait(activeTask, callbackComplete, callbackCancel);
            return;
        }
        try
        {
            if (activeTask != null)
                await activeTask();
            callbackComplete?.Invoke();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }
}

namespace Vantor.SDK;

/// <summary>Sets parameters of an animator when named animation events occur.</summary>
public class AnimatorEventListener : SceneComponent
{
    public enum ParamsType
    {
        Trigger = 0,
        Bool = 1,
    }

    [Stored] List<EventKey> keys = [];
    [Stored] AnimatorEventReciever eventReciever;
    [Stored] Animator animator;

    public void OnEvent(string eventName)
    {
        foreach (var key in keys)
        {
            if (key.eventName != eventName)
                continue;
            if (key.GetParamType() == ParamsType.Bool)
                animator.SetBool(key.paramName, ((EventBoolKey)key).state);
            else
                animator.SetTrigger(key.paramName);
        }
    }

    protected override void WhenCreated()
    {
        if (animator != null && eventReciever != null && keys.Count > 0)
            eventReciever.onEvent += OnEvent;
        else
            EngineLog.Error($"[AnimatorEventListener: {ObjectName}] Компонент не настроен!", this);
    }

    protected override void WhenDestroyed()
    {
        if (eventReciever != null)
            eventReciever.onEvent -= OnEvent;
    }

    public abstract class EventKey
    {
        public string eventName = "", paramName = "";

        public abstract ParamsType GetParamType();
    }

    public class EventTriggerKey : EventKey
    {
        public override ParamsType GetParamType() => ParamsType.Trigger;
    }

    public class EventBoolKey : EventKey
    {
        public bool state;

        public override ParamsType GetParamType() => ParamsType.Bool;
    }
}

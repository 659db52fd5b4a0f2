namespace Vantor.SDK;

/// <summary>Runs routines that belong to no scene, on an object that outlives them all.</summary>
public class SmartCoroutine
{
    static SmartCoroutineComponent m_component;

    protected static SmartCoroutineComponent component
    {
        get
        {
            if (m_component != null)
                return m_component;
            var host = new SceneObject(nameof(SmartCoroutine)) { IsStatic = true };
            host.KeepAcrossScenes();
            return m_component = host.Add<SmartCoroutineComponent>();
        }
    }

    public static void Stop(Coroutine routine) => component.StopCoroutine(routine);

    public static void StopAll() => component.StopAllCoroutines();
}

namespace Vantor.SDK;

/// <summary>A routine whose last yielded value is its result.</summary>
public class SmartCoroutine<T>(IEnumerator target, Action<T> callback) : SmartCoroutine
{
    readonly IEnumerator m_target = target;
    readonly Action<T> m_callback = callback;

    public Coroutine Start() => component.StartCoroutine(Report());

    IEnumerator Report()
    {
        object last = null;
        while (m_target.MoveNext())
            yield return last = m_target.Current;
        m_callback.Execute((T)last);
    }
}

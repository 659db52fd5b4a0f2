namespace Vantor.SDK;

/// <summary>A list that fills itself one entry after the other.</summary>
public class GUIListDelayed : GUIList
{
    [Stored, Description("seconds for all of them")]
    float presentTime = 0.8f;

    /// <summary>Shows an entry for each array of arguments, by calling the named method of T with them.</summary>
    public void InitPack<T>(IList<object[]> _packs, string _methodName) where T : GUIItem
    {
        Clear();
        StopAllCoroutines();
        if (_packs.Count > 0 && SceneObject.ActiveSelf)
            StartCoroutine(Load<T>(_packs, _methodName));
    }

    protected override void WhenDisabled()
    {
        StopAllCoroutines();
        Clear();
    }

    IEnumerator Load<T>(IList<object[]> packs, string methodName) where T : GUIItem
    {
        var interval = Yield.Seconds(presentTime / packs.Count);
        foreach (var pack in packs)
        {
            var entry = GetItem<T>();
            var method = typeof(T).GetMethod(methodName, Array.ConvertAll(pack, value => value?.GetType() ?? typeof(object)));
            if (method != null)
                method.Invoke(entry, pack);
            yield return interval;
        }
    }
}

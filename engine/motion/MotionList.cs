namespace Vantor.Engine;

/// <summary>Holds all running motions of one kind in starting order. Finished ones are removed automatically, and an empty list costs nothing.</summary>
sealed class MotionList<T> where T : class, IMoving
{
    T?[] items = new T?[16];
    int count;

    /// <param name="order">Its place among all motion of a frame.</param>
    public MotionList(int order) => GameLoop.Add(FramePhase.Motion, order, Run);

    /// <summary>Steps the item from the next frame on. Does nothing if it is listed already.</summary>
    public void Add(T item)
    {
        if (item.IsListed)
            return;
        item.IsListed = true;
        if (count == items.Length)
            Array.Resize(ref items, count * 2);
        items[count++] = item;
    }

    void Run()
    {
        int now = count, kept = 0;
        for (int i = 0; i < now; i++)
        {
            var item = items[i]!;
            // The item is unlisted during its step, so that it can start itself again.
            item.IsListed = false;
            bool goesOn = true;
            try { goesOn = item.Step(); }
            catch (Exception e) { EngineLog.Exception(e, item as EngineObject); }
            items[i] = null;
            if (item.IsListed || !goesOn)
                continue;
            item.IsListed = true;
            items[kept++] = item;
        }
        for (int i = now; i < count; i++, kept++)
            (items[kept], items[i]) = (items[i], kept == i ? items[i] : null);
        count = kept;
    }
}

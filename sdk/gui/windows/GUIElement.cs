namespace Vantor.SDK;

/// <summary>Base of interface elements that exist from the start and are found by their class.</summary>
public abstract class GUIElement<T> : GUIElementBase where T : GUIElement<T>
{
    /// <summary>The elements by their class. Each class has one instance.</summary>
    public static Dictionary<Type, T> Existing { get; } = [];

    /// <summary>In the order of the tree.</summary>
    public static List<T> ExistingOrdered { get; } = [];

    /// <summary>The open ones, the topmost last.</summary>
    public static List<T> Opened { get; } = [];

    /// <summary>True until the elements have been found. Elements that open in the meantime stay open.</summary>
    public static bool IsInitializing { get; private set; } = true;

    public static event Action<T> OnOpened, OnClosed;

    /// <summary>Finds all elements below a component, activates each once, and hides those that have not been opened.</summary>
    public static Coroutine InitElements(SceneComponent _parent) => _parent.StartCoroutine(Initor(_parent));

    /// <summary>The element of exactly that class, else the first one that derives from it, else null.</summary>
    public static T GetElement(Type _type)
    {
        if (_type == null)
            return null;
        if (Existing.TryGetValue(_type, out var exact) && exact != null)
            return exact;
        foreach (var element in ExistingOrdered)
            if (element != null && _type.IsInstanceOfType(element))
                return element;
        return null;
    }

    /// <inheritdoc cref="GetElement(Type)"/>
    public static M GetElement<M>() where M : class => GetElement(typeof(M)) as M;

    /// <summary>An embedded element is a part of another one. It is not listed, so its class may occur any number of times.</summary>
    protected virtual bool IsEmbedded => false;

    /// <summary>Called before its object is first activated.</summary>
    protected virtual void Initialize() { }

    /// <summary>False when it was listed already.</summary>
    protected bool AddOpened()
    {
        if (Opened.Contains((T)this))
            return false;
        Opened.Add((T)this);
        return true;
    }

    /// <summary>False when it was not listed.</summary>
    protected bool AddClosed() => Opened.Remove((T)this);

    protected void CallOpened()
    {
        CallThisOpened();
        OnOpened?.Invoke((T)this);
    }

    protected void CallClosed()
    {
        CallThisClosed();
        OnClosed?.Invoke((T)this);
    }

    protected void MarkOpened()
    {
        if (AddOpened())
            CallOpened();
    }

    protected void MarkClosed()
    {
        if (AddClosed())
            CallClosed();
    }

    /// <summary>Code that waits for a destroyed element to close must not wait for ever.</summary>
    protected override void WhenDestroyed()
    {
        if (AddClosed() && !App.IsQuitting)
            CallClosed();
    }

    static IEnumerator Initor(SceneComponent parent)
    {
        IsInitializing = true;
        Existing.Clear();
        ExistingOrdered.Clear();
        var found = parent.SceneObject.GetAllBelow<T>(true);
        found.RemoveAll(static element => element.IsEmbedded);
        for (var i = 0; i < found.Count; i++)
        {
            if (!Existing.TryAdd(found[i].GetType(), found[i]))
            {
                EngineLog.Error($"There is a second {found[i].GetType().Name}: it is left out.", found[i]);
                found[i].SceneObject.SetActive(false);
                found.RemoveAt(i--);
                continue;
            }
            ExistingOrdered.Add(found[i]);
            found[i].Initialize();
            found[i].SceneObject.SetActive(true);
        }
        // Drawing them all would load the pictures of every window.
        Drawing.HoldPicture();
        yield return null;
        foreach (var element in found)
            if (element != null && !Opened.Contains(element))
                element.SceneObject.SetActive(false);
        IsInitializing = false;
    }
}

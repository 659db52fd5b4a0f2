namespace Vantor.SDK;

// Sends the player to the bank when money is missing.
public static partial class Payment
{
    public delegate void BankRequestDelegate(int _itemId, double _itemCount, SceneObject _obj);

    /// <summary>Returns true if it has dealt with the request, so that the bank stays closed.</summary>
    public delegate bool InterceptorDelegate(int _itemId, double _itemCount, SceneObject _obj);

    /// <summary>The bank should open at the page of that item.</summary>
    public static Action<int> OnBankWindowRequested;

    public static BankRequestDelegate OnBankWindowRequestedFull;

    static readonly List<BankInterceptor> interceptors = [];

    /// <param name="_count">How many are missing.</param>
    public static void ShowBank(int _itemId, double _count, SceneObject _obj, PaymentTag _statTag = null)
    {
        foreach (var interceptor in interceptors.ToArray())
        {
            try
            {
                if (interceptor.Action(_itemId, _count, _obj))
                    return;
            }
            catch (Exception e)
            {
                EngineLog.Exception(e);
                interceptors.Remove(interceptor);
            }
        }
        OnBankWindowRequested?.Invoke(_itemId);
        OnBankWindowRequestedFull?.Invoke(_itemId, _count, _obj);
    }

    /// <summary>Higher priorities are asked first. An interceptor that throws is removed.</summary>
    public static void AddBankInterceptor(InterceptorDelegate _action, int _priority = 0)
    {
        var index = interceptors.FindIndex(other => other.Priority < _priority);
        interceptors.Insert(index < 0 ? interceptors.Count : index, new BankInterceptor(_action, _priority));
    }

    public static void RemoveBankInterceptor(InterceptorDelegate _action) => interceptors.Remove(interceptors.Find(other => other.Action == _action));

    public class BankInterceptor(InterceptorDelegate _action, int _priority)
    {
        public InterceptorDelegate Action { get; } = _action;
        public int Priority { get; } = _priority;
    }
}

namespace Vantor.SDK;

public partial class GamePricing
{
    /// <summary>One value for each item, with the modifiers that upgrades apply to it.</summary>
    public class Recalculator<T> where T : struct
    {
        public delegate void Modificator(ref T _value);

        readonly Dictionary<int, ValueInfo> values = [];

        /// <summary>Replaces all values and drops all modifiers.</summary>
        public void Init(IEnumerable<(int Id, T Value)> _baseValues)
        {
            values.Clear();
            foreach (var (id, value) in _baseValues)
                values.Add(id, new ValueInfo { Base = value, Final = value });
        }

        public T GetValue(DatabaseEntry _item) => _item == null ? default : GetValue(_item.ID);

        public T GetValue(int _id) => values.TryGetValue(_id, out var info) ? info.Final : default;

        /// <summary>A modifier replaces the one that was registered with the same key.</summary>
        public void Register(int _itemId, object _key, Modificator _mod)
        {
            if (_key == null)
                return;
            var info = values.GetOrNew(_itemId);
            (info.Modificators ??= [])[_key] = _mod;
            info.Recalculate();
        }

        public void Unregister(int _itemId, object _key)
        {
            if (_key != null && values.TryGetValue(_itemId, out var info) && info.Modificators?.Remove(_key) == true)
                info.Recalculate();
        }

        sealed class ValueInfo
        {
            public T Base, Final;
            public Dictionary<object, Modificator> Modificators;

            public void Recalculate()
            {
                var value = Base;
                foreach (var modificator in Modificators.Values)
                    modificator(ref value);
                Final = value;
            }
        }
    }
}

namespace Vantor.SDK;

public partial class ModeSwitcher
{
    /// <summary>One change that belongs to a mode. New kinds derive from <see cref="SwitchData{T}"/>.</summary>
    public interface ISwitchData
    {
        /// <param name="_isDefault">Whether this undoes the change, as part of the default state.</param>
        void Apply(bool _isDefault);

        /// <summary>Whether it is applied again when the mode stays the same.</summary>
        bool AlwaysUpdate { get; }

        /// <summary>
        /// Given all entries of a switcher, returns entries that restore the current look, or null if that does not apply.
        /// </summary>
        IEnumerable<ISwitchData> GetDefaults(IEnumerable<ISwitchData> _allData);
    }

    /// <summary>Base of the kinds of changes; T is the kind itself.</summary>
    public abstract class SwitchData<T> : ISwitchData, IEquatable<T> where T : SwitchData<T>
    {
        public abstract void Apply(bool _isDefault);

        public virtual bool AlwaysUpdate => false;

        public abstract IEnumerable<T> GetDefaults(IEnumerable<T> _allData);

        public abstract bool Equals(T other);

        IEnumerable<ISwitchData> ISwitchData.GetDefaults(IEnumerable<ISwitchData> _allData)
        {
            var own = new List<T>();
            foreach (var data in _allData)
                if (data is T one)
                    own.Add(one);
            return GetDefaults(own);
        }

        /// <summary>Creates a default for each entry that is not covered by an existing default.</summary>
        protected static List<T> GenerateDefaults(IEnumerable<T> _allData, Func<T, T, bool> _isDuplicate, Func<T, T> _generateDefault)
        {
            var defaults = new List<T>();
            foreach (var data in _allData)
                if (data != null && !defaults.Exists(made => _isDuplicate(made, data)))
                    defaults.AddNotNull(_generateDefault(data));
            return defaults;
        }

        public override bool Equals(object obj) => ReferenceEquals(this, obj) || (obj is T other && Equals(other));

        // The hash code is constant, because the contents of an entry may change at any time.
        public override int GetHashCode() => typeof(T).GetHashCode();
    }
}

namespace Vantor.SDK;

public class Pair<T> : _Pair
{
    public T Left;
    public T Right;

    public Pair() { }

    public Pair(T _left, T _right) => (Left, Right) = (_left, _right);
}

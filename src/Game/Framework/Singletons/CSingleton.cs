namespace Corvella.Framework;

/// <summary>The name that the payment code uses for <see cref="Singleton{T}"/>.</summary>
public abstract class CSingleton<T> : Singleton<T>
    where T : CSingleton<T>, new();

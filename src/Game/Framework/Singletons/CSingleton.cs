namespace Corvella.Framework;

/// <summary>The payment layer's name for a plain object of which there is one.</summary>
public abstract class CSingleton<T> : Singleton<T>
    where T : CSingleton<T>, new();

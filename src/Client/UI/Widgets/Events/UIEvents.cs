/// <summary>Events that a layout fills and code adds to.</summary>
public class UIEvent : EventSlots;
public class UIEventBool : EventSlots<bool>;
public class UIEventFloat : EventSlots<float>;
public class UIEventInt : EventSlots<int>;
public class UIEventString : EventSlots<string>;

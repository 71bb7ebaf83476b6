/*
 * Listens to the kernel's routing messages on a netlink socket and signals when the list of
 * connections differs from the one kept. take() empties the socket and posts report() to the loop;
 * report() lists the connections anew and compares.
 */
#include "device/NetworkWatch.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <linux/rtnetlink.h>
#include <net/if.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>

namespace korvadia {

NetworkWatch::NetworkWatch(Loop& loop, Sleeper& sleeper, Signal<>& changed)
    : _loop(loop),
      _sleeper(sleeper),
      _changed(changed),
      _connections(connections()),
      _socket(socket(AF_NETLINK, SOCK_RAW | SOCK_CLOEXEC | SOCK_NONBLOCK, NETLINK_ROUTE)) {
    sockaddr_nl address{};
    address.nl_family = AF_NETLINK;
    address.nl_groups = RTMGRP_LINK | RTMGRP_IPV4_IFADDR | RTMGRP_IPV6_IFADDR;
    if (_socket >= 0) bind(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    _sleeper.add(this);
}

NetworkWatch::~NetworkWatch() {
    _sleeper.remove(this);
    if (_socket >= 0) close(_socket);
}

std::vector<std::string> NetworkWatch::connections() {
    std::vector<std::string> found;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return found;
    for (const ifaddrs* at = first; at; at = at->ifa_next) {
        const bool isRunning = (at->ifa_flags & (IFF_UP | IFF_RUNNING)) == (IFF_UP | IFF_RUNNING);
        // An interface without an address has a null pointer here.
        if (!isRunning || (at->ifa_flags & IFF_LOOPBACK) || !at->ifa_addr) continue;
        char address[INET6_ADDRSTRLEN] = {};
        if (at->ifa_addr->sa_family == AF_INET)
            inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(at->ifa_addr)->sin_addr, address, sizeof address);
        else if (at->ifa_addr->sa_family == AF_INET6)
            inet_ntop(AF_INET6, &reinterpret_cast<const sockaddr_in6*>(at->ifa_addr)->sin6_addr, address,
                      sizeof address);
        // Families other than IPv4 and IPv6 leave the text empty and are passed over.
        if (*address) found.push_back(std::string(at->ifa_name) + " " + address);
    }
    freeifaddrs(first);
    // Sorted, so that another order from the system does not count as a change.
    std::ranges::sort(found);
    return found;
}

bool NetworkWatch::take() {
    // What the messages say is not used, just that some came. The socket does not block, so the
    // loop below ends once it is empty.
    char messages[8192];
    bool isTold = false;
    while (_socket >= 0 && recv(_socket, messages, sizeof messages, 0) > 0) isTold = true;
    if (isTold) _loop.post(Callable<>(this, &NetworkWatch::report));
    return isTold;
}

void NetworkWatch::report() {
    // The new list is kept in the same step, so several reports after one change lead to one
    // signal.
    if (const auto now = connections(); now != std::exchange(_connections, now)) _changed.dispatch();
}

}  // namespace korvadia
